// Script functions that reach the server.

#include <spdlog/spdlog.h>

#include "game/community/LeaderboardManager.h"
#include "game/community/MailManager.h"
#include "game/community/mail/MailSources.h"
#include "game/developer/devkeys/Devkey.h"
#include "game/network/NetworkEngine.h"
#include "game/player/GameController.h"
#include "game/scripting/LuaRegistrator.h"
#include "game/settings/SocialEngine.h"
#include "game/store/rating/RateManager.h"

namespace game {
namespace {

/// Scripts come with downloaded content too: those that could cost a player his farm, his account or his contest, or
/// tell on him, do nothing for him.
template <class... Args>
auto ForDevelopers(void (*function)(Args...)) {
    return [function](Args... arguments) {
        if (Devkey::AreAllowed)
            function(arguments...);
    };
}

/// Plays on with the server's copy of that user's farm; for an empty id, of this user's.
void GetNetworkSave(std::string userId) {
    if (userId.empty())
        userId = NetworkEngine::UserId();
    const auto load = [userId](const std::string& farm) {
        if (!GameController::Instance->LoadAndRestartGame(farm))
            spdlog::warn("The server has no playable farm of '{}'", userId);
    };
    NetworkEngine::AppStorageGetRequest(GameController::Instance, userId, load, {});
}

void LoadMail() {
    MailManager::instance->Sources().LoadIncomes();
    MailManager::instance->Sources().LoadMailPresets();
}

void PresetRequest() {
    RateManager::instance->LoadRewards();
    NetworkEngine::GetIncomes(nullptr, {}, {});
}

void GetPlayerSettings() {
    NetworkEngine::GetPlayerSettings(nullptr, {}, {});
}

void ServerLog(const std::string& text, bool withFarm) {
    NetworkEngine::AppLogRequest(text, withFarm);
}

void EndLb() {
    LeaderboardManager::instance->HandleLeaderboardEnded();
}

/// Starts a board that takes the place of a saved one of the server's.
void StartLocalLeaderboard() {
    LeaderboardManager::instance->TryStartFakeLeaderboard();
}

void LogIn() {
    SocialEngine::Login(GameController::Instance, SocialLinkTypes::facebook, [] {});
}

void LogOut() {
    SocialEngine::LogOut(SocialLinkTypes::facebook);
}

const LuaRegistrator serverFunctions([](Script& script) {
    script.Register("getStorageDigest", NetworkEngine::AppStorageDigestRequest);
    script.Register("getPlayerSettingsFromNetwork", GetPlayerSettings);
    script.Register("mail", LoadMail);
    script.Register("presetRequest", PresetRequest);
    script.Register("getStorageSave", ForDevelopers(GetNetworkSave));
    script.Register("server_log", ForDevelopers(ServerLog));
    script.Register("EndLB", ForDevelopers(EndLb));
    script.Register("start_local_leaderboard", ForDevelopers(StartLocalLeaderboard));
    script.Register("login_fb", ForDevelopers(LogIn));
    script.Register("logout_fb", ForDevelopers(LogOut));
});

}  // namespace
}  // namespace game
