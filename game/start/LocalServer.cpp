#include "game/start/LocalServer.h"

#include "engine/core/Errors.h"
#include "engine/device/Device.h"
#include "engine/time/WallClock.h"
#include "engine/web/Web.h"
#include "game/core/Content.h"
#include "game/network/NetworkSettings.h"
#include "server/GameServer.h"

namespace game {

LocalServer::LocalServer() {
    if (!NetworkSettings::NetworkAppServerHost().empty())
        return;
    try {
        _server = std::make_unique<server::GameServer>(server::GameServer::Options{
            .Database = Device::DataFolder() / "server.db",
            .StartsAtAnyCost = true,
            .Content = HomeFolder() / "content/server",
            .Now = WallClock::Now,
        });
    } catch (const std::exception& error) {
        // Any database and any free port will do, but its content has to be sound.
        throw ContentError("{}", error.what());
    }
    NetworkSettings::UseServer(_server->Address());
}

LocalServer::~LocalServer() {
    constexpr float LongestFarewell = 3;
    Web::WaitUntilIdle(LongestFarewell);
    if (_server)
        NetworkSettings::UseServer("");
}

}  // namespace game
