#include <charconv>
#include <csignal>
#include <optional>
#include <span>

#include <malloc.h>
#include <spdlog/spdlog.h>

#include "server/GameServer.h"

namespace {

constexpr std::string_view Usage =
    R"(The game server of Hollowbeck, for several devices to share. It runs until it is interrupted.

  --database=FILE   hollowbeck-server.db
  --content=FOLDER  content/server
  --interface=NAME  127.0.0.1; with 0.0.0.0, other machines can reach it
  --port=NUMBER     7420; with 0, any free one
)";

/// Empty for a text that is no port.
std::optional<uint16_t> ReadPort(const std::string& text) {
    uint16_t port = 0;
    const char* const end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, port);
    return error == std::errc() && stop == end ? std::optional(port) : std::nullopt;
}

void Serve(const server::GameServer::Options& options) {
    // The signals are blocked before the server's threads are made, so that only this thread hears them.
    sigset_t endings;
    sigemptyset(&endings);
    sigaddset(&endings, SIGINT);
    sigaddset(&endings, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &endings, nullptr);

    if (!std::filesystem::is_directory(options.Content))
        throw std::runtime_error(fmt::format("There is no folder {}", options.Content.string()));
    const server::GameServer server(options);
    spdlog::info("Play with --server={}", server.Address());
    int ending = 0;
    sigwait(&endings, &ending);
}

int Run(std::span<char*> arguments) {
    server::GameServer::Options options{.Database = "hollowbeck-server.db", .Content = "content/server", .Port = 7420};
    for (const std::string argument : arguments) {
        const std::string value = argument.substr(argument.find('=') + 1);
        if (argument.starts_with("--database=")) {
            options.Database = value;
        } else if (argument.starts_with("--content=")) {
            options.Content = value;
        } else if (argument.starts_with("--interface=")) {
            options.Interface = value;
        } else if (const auto port = ReadPort(value); argument.starts_with("--port=") && port) {
            options.Port = *port;
        } else {
            fmt::print("{}", Usage);
            return argument == "--help" ? EXIT_SUCCESS : EXIT_FAILURE;
        }
    }
    Serve(options);
    return EXIT_SUCCESS;
}

}  // namespace

int main(int argc, char** argv) {
    // The memory of large requests goes back to the system at once, rather than be kept for the next.
    mallopt(M_MMAP_THRESHOLD, 256 << 10);
    try {
        return Run({argv + 1, argv + argc});
    } catch (const std::exception& error) {
        spdlog::critical(error.what());
        return EXIT_FAILURE;
    }
}
