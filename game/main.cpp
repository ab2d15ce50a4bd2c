// An empty entry point: it does nothing and returns zero.
int main() {}
