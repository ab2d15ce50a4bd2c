// The game server's moods, and further devices that play on it.

#include <map>

#include "engine/core/Errors.h"
#include "engine/device/Device.h"
#include "server/GameServer.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

using namespace std::chrono_literals;

const std::map<std::string, server::Trouble> ServerMoods = {
    {"on", {}},
    {"off", {.HangsUp = true}},
    {"slow", {.Delay = 2s}},
    // As long as the client waits. Its own limit runs on real time, which a scenario outruns.
    {"silent", {.Delay = 30s, .HangsUp = true}},
    {"refusing", {.Answer = R"({"code":500})"}},
    {"nonsense", {.Answer = "<html>Please sign in to use this network</html>"}},
};

const Words serverWords([](Script& script, Player& player) {
    script.Register("server", [&player](std::string mood, std::optional<std::string> path) {
        if (!ServerMoods.contains(mood))
            throw ContentError("the server cannot be '{}'", mood);
        server::Trouble trouble = ServerMoods.at(mood);
        trouble.Path = path.value_or("");
        player.SetServerTrouble(std::move(trouble));
    });
    script.Register("server_says", [&player](std::string path, std::string answer) {
        player.SetServerTrouble({.Path = path, .Answer = answer});
    });
    script.Register("device", [&player, first = Device::DataFolder()](std::string name) {
        player.Reopen([&] { Device::SetDataFolder(name == "first" ? first : first / name); });
    });
});

}  // namespace
}  // namespace play
