#pragma once

#include <memory>

namespace server {
class GameServer;
}

namespace game {

/// If the settings name no game server, one runs inside the game for as long as this lives, with its database in
/// the data folder. It should outlive restarts.
class LocalServer {
public:
    LocalServer();
    /// Gives the last requests, the farm's copy among them, a moment to arrive at whichever server there is.
    ~LocalServer();

    /// The server that runs here; null if the game uses another's.
    server::GameServer* Get() const { return _server.get(); }

private:
    std::unique_ptr<server::GameServer> _server;
};

}  // namespace game
