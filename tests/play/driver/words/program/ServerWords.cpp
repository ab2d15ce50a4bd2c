// The game server's moods, and further devices that play on it.

#include <map>

#include <nlohmann/json.hpp>

#include "engine/assets/Files.h"
#include "engine/core/Digest.h"
#include "engine/core/Errors.h"
#include "engine/device/Device.h"
#include "game/network/NetworkEngine.h"
#include "game/network/NetworkSettings.h"
#include "game/player/GameController.h"
#include "game/player/PlayerState.h"
#include "game/player/save/SaveEngine.h"
#include "game/player/save/SaveFormat.h"
#include "game/settings/linking/FarmKey.h"
#include "server/GameServer.h"
#include "tests/play/driver/Words.h"
#include "tests/support/Line.h"

namespace play {
namespace {

using namespace std::chrono_literals;

// Each mood names the fields of Trouble in which it differs from the default, so "on" is no
// trouble at all. The path is left open here and filled in by the word "server".
const std::map<std::string, server::Trouble> ServerMoods = {
    {"on", {}},
    {"off", {.HangsUp = true}},
    {"slow", {.Delay = 2s}},
    // As long as the client waits. Its own limit runs on real time, which a scenario outruns.
    {"silent", {.Delay = 30s, .HangsUp = true}},
    {"refusing", {.Answer = R"({"code":500})"}},
    {"nonsense", {.Answer = "<html>Please sign in to use this network</html>"}},
};

/// As the settings do with a farm's key.
void LogInWith(const std::string& key) {
    // The key must be in use before the next line, which asks for the token that belongs to it.
    // The token's user and text are then stored as a social login.
    game::FarmKey::Use(key);
    const auto token = game::FarmKey().CurrentAccessToken().value();
    game::NetworkEngine::StoreSocialLogin(token.UserId, token.Text);
}

/// Goes over to the farm's other device. The first time that one has the same farm, but has not been connected.
void TakeOtherDevice(Player& player) {
    const std::filesystem::path here = Device::DataFolder(), there = here / "other device";
    // The other device's folder lies inside the first one's. When already there, "here" ends in
    // "other device" and so does "there", which tells that the way leads back to the parent
    // folder.
    if (here.filename() == there.filename())
        return player.Reopen([&] { Device::SetDataFolder(here.parent_path()); });
    // The folder exists once the other device has been used, so it has its farm and login already
    // and changing over is enough.
    if (std::filesystem::exists(there))
        return player.Reopen([&] { Device::SetDataFolder(there); });

    using namespace game;
    // From here on it is the first visit: this device logs in with a new key and links its farm to
    // it, and the other one later logs in with the same key.
    const std::string key = FarmKey::Generate();
    LogInWith(key);
    NetworkEngine::LinkSocial(nullptr, SocialLinkTypes::facebook, SocialResolveMethod::mine, NetworkEngine::UserId(),
                              {}, {});
    player.Wait(1);
    player.Reopen([&] {
        // The order matters. The farm is read while the data folder is still this device's; after
        // the change, saving and logging in go to the other one. Changing the folder first would
        // read the farm from the wrong device.
        const std::string farm = SaveFormat::ToJson(SaveEngine::Load("", false));
        Device::SetDataFolder(there);
        SaveEngine::Save(SaveFormat::FromJson(farm), false);
        LogInWith(key);
    });
}

/// What another device sends that is open at the same time: it has read the farm, and stores it with so many coins.
void PlayElsewhere(const std::filesystem::path& device, int coins) {
    using Json = nlohmann::json;
    // The account comes from that device's own preferences, so the server takes these requests for
    // that device's.
    const Json account = Json::parse(Files::ReadFromDisk(device / "preferences.json"));
    const std::string user = account.at("appuser"), host = game::NetworkSettings::NetworkAppServerHost();
    std::string token;
    const auto ask = [&](const char* path, const Json& payload) {
        // The signature is the MD5 of user, time and token, and its "1" must match the time field.
        // The token is captured by reference: it is empty for the login and filled for the
        // requests that follow.
        const Json request = {
            {"userId", user}, {"time", 1}, {"signature", Digest::Md5(user + "1" + token)}, {"payload", payload}};
        // The port is what follows the last colon of the host. Each request opens a line of its
        // own.
        tests::Line line(std::stoi(host.substr(host.rfind(':') + 1)));
        line.Send(tests::Post(path, request.dump()));
        const std::string answer = line.Answer();
        // The body starts after the blank line that ends the headers. The line breaks stay in
        // front of it, and the JSON parser skips them as white space.
        const Json reply = Json::parse(answer.substr(answer.find("\r\n\r\n")));
        if (reply.at("code") != 0)
            throw ContentError("the server refuses {}: {}", path, reply.at("code").dump());
        return reply.value("payload", Json());
    };
    token = ask("/login", {{"pass", account.at("apppass")}}).at("token");
    // What the server holds is read just before it is changed. The bucket's other fields are sent
    // back as they came, and only its data is replaced.
    Json farm = ask("/storage/get", {{"ownerId", user}, {"bucketIds", {"save"}}}).at("buckets").at(0);
    game::PlayerState state = game::SaveFormat::FromJson(farm.at("data").get<std::string>());
    // Sets the number of coins and does not add to it.
    state.InventoryState.Inventory["Coin"] = coins;
    farm["data"] = game::SaveFormat::ToJson(state);
    ask("/storage/put", {{"buckets", {farm}}});
}

const Words serverWords([](Script& script, Player& player) {
    script.Register("server", [&player](std::string mood, std::optional<std::string> path) {
        if (!ServerMoods.contains(mood))
            throw ContentError("the server cannot be '{}'", mood);
        // A copy, since the path is filled in for this call while the table stays as it is.
        server::Trouble trouble = ServerMoods.at(mood);
        trouble.Path = path.value_or("");
        player.SetServerTrouble(std::move(trouble));
    });
    script.Register("server_says", [&player](std::string path, std::string answer) {
        player.SetServerTrouble({.Path = path, .Answer = answer});
    });
    // The first folder is remembered when the word is registered. Names are resolved against it
    // and not against the current folder, so going from one device to another does not nest their
    // folders.
    script.Register("device", [&player, first = Device::DataFolder()](std::string name) {
        player.Reopen([&] { Device::SetDataFolder(name == "first" ? first : first / name); });
    });
    // Names devices as "device" does, but this game stays on its own. The named one must have
    // logged in before, as its preferences are read.
    script.Register("play_elsewhere", [first = Device::DataFolder()](std::string name, int coins) {
        PlayElsewhere(name == "first" ? first : first / name, coins);
    });
    script.Register("take_other_device", [&player] { TakeOtherDevice(player); });
});

}  // namespace
}  // namespace play
