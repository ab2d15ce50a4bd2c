#pragma once

#include <map>
#include <mutex>
#include <optional>

#include <nlohmann/json.hpp>

#include "server/GameServer.h"
#include "tests/support/Support.h"

namespace tests {

/// A game server with which the client talks for as long as it lives. It goes by the device's clock, and can own a
/// test's callbacks.
class TestServer : public Object {
public:
    using Json = nlohmann::json;

    /// Starts a server whose content is these files, by their paths.
    explicit TestServer(const std::map<std::string, std::string>& content = {});
    ~TestServer() override;

    /// Restarts the server on the same port and database. It has then forgotten all sessions.
    void Restart();
    void SetTrouble(server::Trouble trouble) { _server->SetTrouble(std::move(trouble)); }
    /// Answers requests for this path with the text, and doesn't carry them out.
    void Say(std::string path, std::string answer) { SetTrouble({.Path = path, .Answer = answer}); }

    /// Runs frames until all requests are answered, and all that follow from them.
    static void Settle();
    static void Wait(float seconds);
    /// Starts the client on this data folder's account and logs it in.
    static void LogIn();
    /// Starts the client on another device, which is known again by its name, and logs it in.
    void LogInOn(const std::string& device);

    /// The paths that were asked for since the last call, with blanks between.
    std::string TakePaths();
    /// The latest request for a path.
    Json Sent(const std::string& path);

    /// The folder of the database and of the first device.
    const std::filesystem::path Folder;

private:
    server::GameServer::Options _options;
    std::mutex _mutex;
    std::vector<std::string> _paths;
    std::map<std::string, std::string> _bodies;
    std::optional<server::GameServer> _server;
};

}  // namespace tests
