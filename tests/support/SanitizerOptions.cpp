// The sanitiser guesses the extent of a loaded library's thread-local memory from its address. For the graphics driver
// it guesses wrongly whenever that lies 16 bytes into a page, and the search for leaks then crashes at exit.
extern "C" const char* __asan_default_options() {
    return "intercept_tls_get_addr=0";
}
