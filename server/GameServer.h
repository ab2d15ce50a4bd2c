#pragma once

#include <chrono>
#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <string>

namespace server {

/// What a test makes the server do wrong.
struct Trouble {
    /// Only requests whose path contains this are concerned.
    std::string Path;
    /// These requests wait so long by the server's clock, or until there is other trouble or none.
    std::chrono::milliseconds Delay{0};

    // With one of these three, the request is not carried out.
    bool HangsUp = false;
    std::optional<int> Status;
    std::optional<std::string> Answer;

    /// The request is carried out, and this makes something else of its answer. Called on the server's threads.
    std::function<std::string(std::string truth)> Lie;
};

/// The game server and the content server in one, on threads of its own, for as long as it lives. README.md in this
/// folder tells what it keeps and serves.
class GameServer {
public:
    using Time = std::chrono::sys_time<std::chrono::nanoseconds>;

    struct Options {
        std::filesystem::path Database;
        /// It starts also where the database is damaged or cannot be written, rather than keep a player from playing.
        bool StartsAtAnyCost = false;
        std::filesystem::path Content;
        std::string Interface = "127.0.0.1";
        int Port = 0;  ///< any free one
        /// How slow the hashes are of new passwords that could be guessed.
        int HashRounds = 100'000;

        // Both are called on the server's threads.
        std::function<Time()> Now = std::chrono::system_clock::now;
        std::function<void(const std::string& path, const std::string& body)> OnRequest;
    };

    /// Throws where the port is taken or the content is malformed.
    explicit GameServer(Options options);
    ~GameServer();

    /// Like "http://127.0.0.1:40123".
    std::string Address() const;

    /// Replaces the trouble before; `{}` is none.
    void SetTrouble(Trouble trouble);
    /// How many requests wait out a `Delay` now.
    int DelayedRequests() const;

private:
    class Listener;
    std::unique_ptr<Listener> _listener;
};

}  // namespace server
