// The loader's steps that need the game server.

#include "engine/device/Preferences.h"
#include "game/analytics/IAnalytics.h"
#include "game/interface/Views.h"
#include "game/interface/popups/UIPopupConnection.h"
#include "game/interface/popups/UIPopupNewVersion.h"
#include "game/network/NetworkEngine.h"
#include "game/player/GameController.h"
#include "game/player/save/SaveEngine.h"
#include "game/start/loading/GameLoader.h"
#include "game/start/loading/NewClientVersion.h"
#include "game/start/loading/PreloaderScreen.h"

namespace game {
namespace {

/// Owns one request, and takes its answer. An answer that comes after the step has gone on finds nobody.
template <class T = std::monostate>
struct Inquiry : Object {
    std::optional<T> Answer;
    bool IsOver = false;

    auto Completed() {
        return [this](const auto&... answer) {
            Answer.emplace(answer...);
            IsOver = true;
        };
    }
    auto Failed() {
        return [this] { IsOver = true; };
    }
    auto Ended() {
        return [this] { return IsOver; };
    }
};

void CountOpenedStoreLink(const std::string& version) {
    const bool isSameVersion = Preferences::GetText("forceUpdateVersion") == version;
    const int count = (isSameVersion ? Preferences::GetInt("forceUpdateCounter") : 0) + 1;
    Preferences::SetText("forceUpdateVersion", version);
    Preferences::SetInt("forceUpdateCounter", count);

    AnalyticsParameters parameters;
    parameters.Set("NewVersion", version);
    parameters.Set("SequenceNumber", count);
    AnalyticsLocator::Current().LogEvent("AppUpgradeStart", parameters);
}

}  // namespace

Routine GameLoader::CheckServerConnection() {
    while (true) {
        Inquiry time;
        NetworkEngine::ServerTimeRequest(&time, time.Completed(), time.Failed());
        co_await Patiently(time.Ended());
        if (time.Answer)
            co_return CloseReconnectWindow();
        co_await ShowReconnectWindow();
    }
}

Routine GameLoader::LoginToServer() {
    PreloaderScreen& screen = *PreloaderScreen::Instance;
    SendLoadingStatusEvent("CheckServerConnection");
    NetworkEngine::StartAuthSequence();

    _isNewUser = !NetworkEngine::IsAuthenticated();
    if (_isNewUser)
        screen.ShowCreateUser();
    co_await WaitForAccount(NetworkEngine::IsAuthenticated);
    SendLoadingStatusEvent("CreateNewUserOnServer");
    if (_isNewUser) {
        screen.ShowRegisterUser();
        co_await WaitForAccount(NetworkEngine::IsRegistred);
        SendLoadingStatusEvent("RegisterUserOnServer");
    }

    // A login that takes longer goes on behind the game.
    screen.ShowEnterToServer();
    co_await Patiently([] { return NetworkEngine::IsLoggedIn() || !NetworkEngine::HaveAttempts(); });
    SendLoadingStatusEvent("EnterToServer");
    if (!NetworkEngine::IsLoggedIn())
        screen.ShowUnableAuthenticate();
    else
        AnalyticsLocator::Current().SetUserId(NetworkEngine::UserId());
}

Routine GameLoader::WaitForAccount(bool (*isThere)()) {
    while (true) {
        co_await Patiently([isThere] { return isThere() || NetworkEngine::HasAuthFailed(); });
        if (isThere())
            co_return CloseReconnectWindow();
        co_await ShowReconnectWindow(isThere);
        NetworkEngine::StartAuthSequence();
    }
}

Routine GameLoader::CheckNewVersion() {
    SendLoadingStatusEvent("CheckNewVersion");
    Inquiry<std::vector<PresetInfo>> presets;
    NetworkEngine::GetPresets(&presets, presets.Completed(), presets.Failed());
    co_await Patiently(presets.Ended());

    std::optional<NewClientVersion> announced;
    try {
        if (presets.Answer)
            announced = NewClientVersion::Among(*presets.Answer);
    } catch (const std::exception& error) {
        NetworkEngine::AppLogRequest(fmt::format("can't parse new version preset. {}", error.what()), false);
    }
    if (!announced || !announced->IsNewerThan(NetworkEngine::AppVersion()))
        co_return;

    // Nobody is sent to a version that could not be played: the list of bundles must name it.
    co_await CheckBundles(announced->Version);
    if (_state == LoadState::AssetBundleDownload) {
        _state = LoadState::NeedUpdate;
        ShowNewVersion(*announced);
    } else if (_state == LoadState::VersionMismatch) {
        PreloaderScreen::Instance->ShowVersionMismatchMessage();
        SendLoadingStatusEvent("PresetUpdateAssetBundleVersionMismatch");
        NetworkEngine::AppLogRequest(
            fmt::format("can't use new version '{}' preset. bindle is missing", announced->Version), false);
    }
}

void GameLoader::ShowNewVersion(const NewClientVersion& announced) {
    const auto orNone = [](const std::optional<Localization>& term) { return term ? &*term : nullptr; };
    const Ref popup =
        Views::Create<UIPopupNewVersion>("Popups/UIPopupNewVersion", PreloaderScreen::Instance->PopupsRoot());
    popup->SetVisibility(true);
    popup->SetContent(announced.Link, false, orNone(announced.Title), orNone(announced.Description),
                      orNone(announced.Button),
                      {this, [version = announced.Version] { CountOpenedStoreLink(version); }});
}

Routine GameLoader::LoadSaveFromServer() {
    PreloaderScreen::Instance->ShowGetProgress();
    Inquiry<ProfileResponsePayload> profile;
    NetworkEngine::GetPlayerProfile(&profile, profile.Completed(), profile.Failed());
    co_await Patiently(profile.Ended());

    if (profile.Answer && !profile.Answer->forceLoadStorageId.empty()) {
        Inquiry<std::string> forced;
        NetworkEngine::AppStorageGetByIdRequest(&forced, profile.Answer->forceLoadStorageId, forced.Completed(),
                                                forced.Failed());
        co_await Patiently(forced.Ended());
        if (forced.Answer && SaveEngine::IsPlayable(*forced.Answer))
            co_return GameController::Instance->SetState(*forced.Answer, true);
    }

    std::string copy;
    co_await FetchOwnCopy(copy);
    GameController::Instance->SetState(copy, false);
}

Routine GameLoader::FetchOwnCopy(std::string& copy) {
    while (true) {
        Inquiry<std::string> own;
        NetworkEngine::AppStorageGetRequest(&own, NetworkEngine::UserId(), own.Completed(), own.Failed());
        co_await Patiently(own.Ended());
        // Where the server's copy may be the only one, a new farm in its place would soon be saved over it.
        if (own.Answer || _isNewUser || SaveEngine::HasDeviceFarm()) {
            copy = own.Answer.value_or("");
            co_return CloseReconnectWindow();
        }
        co_await ShowReconnectWindow();
        NetworkEngine::RestoreSession();
        co_await Patiently([] { return NetworkEngine::IsLoggedIn() || NetworkEngine::HasAuthFailed(); });
    }
}

Routine GameLoader::ShowReconnectWindow(bool (*isSolved)()) {
    if (!_connectionWindow) {
        _connectionWindow =
            Views::Create<UIPopupConnection>("Popups/UIPopupConnection", PreloaderScreen::Instance->PopupsRoot());
        _connectionWindow->SetVisibility(true);
    }
    Inquiry tap;
    _connectionWindow->CustomReconnection(&tap, tap.Completed(), false);
    _connectionWindow->ToggleReconnectButton(true);
    co_await Until([&tap, isSolved] { return tap.IsOver || (isSolved && isSolved()); });
    _connectionWindow->ToggleReconnectButton(false);
}

void GameLoader::CloseReconnectWindow() {
    if (UIPopupConnection* popup = std::exchange(_connectionWindow, nullptr)) {
        popup->SetVisibility(false);
        popup->DestroyWhenHidden();
    }
}

}  // namespace game
