/*
 * Carries the game through its life in the application: start, consent, loading, pauses, restart
 * and end. StartUp builds the session and the loader and shows the privacy agreement; only its
 * acceptance initializes publisher and analytics and starts loading. While the window is away, a
 * counter locks the game's time, and it is released after the server has answered with its time.
 * Restarts are carried out between frames.
 */
#include "game/start/GameRunner.h"

#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/sound/Sound.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/configuration/DB.h"
#include "game/core/CheatManager.h"
#include "game/core/EventAggregator.h"
#include "game/core/logging/TagLogger.h"
#include "game/core/time/TimeUtils.h"
#include "game/developer/devkeys/Devkey.h"
#include "game/network/ConnectivityManager.h"
#include "game/network/NetworkEngine.h"
#include "game/player/GameController.h"
#include "game/player/PlayerState.h"
#include "game/player/save/SaveEngine.h"
#include "game/reports/analytics/AnalyticsWithUserProperty.h"
#include "game/reports/analytics/EventGroups.h"
#include "game/settings/SocialEngine.h"
#include "game/settings/notifications/NotificationManager.h"
#include "game/start/loading/GameLoader.h"
#include "game/start/loading/PreloaderScreen.h"
#include "game/store/videos/AdService.h"

namespace game {

namespace {

/// Whether the clock shows an earlier time than when the farm was saved last, by more than a minute. The farm stands
/// still then until it is loaded anew, which puts its own moments back too.
bool IsClockPutBack() {
    constexpr int64_t AMinute = 60'000;
    const PlayerState* farm = GameController::Instance->PlayerState.get();
    // Without a farm there is nothing to compare with. For a farm saved at 12:00:00, a clock at
    // 11:59:30 is tolerated, while one at 11:58:30 counts as put back.
    return farm && TimeUtils::CurrentUnixTime() + AMinute < farm->Meta.TimeStamp;
}

}  // namespace

GameRunner::GameRunner(Application& application) : _application(application), _settings(GameRunnerSettings::Read()) {
    Instance = this;
    TagLogger::Settings();  // read now, so that a fault in them shows at the start
    StartUp();
    application.OnPause.Add(this, &GameRunner::HandleWindow);
    // Tearing the game down between frames keeps it from happening beneath code of the game that
    // is still running.
    application.BetweenFrames = [this] { RestartIfAsked(); };
    application.IsAtRest = [this] { return _rest.Notice(); };
    // It outlasts the game, whose last save may still be on its way to the disk.
    Application::DesktopLost = [] {
        GameController::Instance->SaveGame(false);
        SaveEngine::Flush();
    };
}

GameRunner::~GameRunner() {
    // Both hooks capture this runner and must not be called once it is gone.
    _application.BetweenFrames = nullptr;
    _application.IsAtRest = nullptr;
    // A paused application has already been through HandleFocus(false); a second call would
    // register the notifications again.
    if (!_application.IsPaused())
        HandleFocus(false);
    // Listeners hear of the end while the session still exists, so this comes before ShutDown.
    if (EventAggregator::instance)
        EventAggregator::instance->HandleGameQuit();
    ShutDown();
}

void GameRunner::Restart() {
    // Only leaves a request, which RestartIfAsked takes up, so the caller's objects still exist
    // when this returns.
    GameController::Instance->RestartGame();
}

void GameRunner::StartUp() {
    // The counts belong to the game that has ended; a new one has no returns to wait for.
    _runnerTimeLock = _reconnectLockRestore = 0;
    _pelkoInitialized = false;
    _session.emplace();
    Instantiate("scenes/FirstScene", Scene::Lasting().Top());
    // The loading screen registers itself when the scene is instantiated, and the agreement below
    // needs its root for popups.
    if (!PreloaderScreen::Instance)
        throw ContentError("scenes/FirstScene has no loading screen");

    _gameGameLoader = Make<GameLoader>();
    GameController* controller = GameController::Instance;
    // The callbacks have to be in place before the agreement is shown, because its acceptance
    // calls Load().
    _gameGameLoader->OnBundleLoaded = {controller, [=] { controller->Initialize(); }};
    _gameGameLoader->OnMainSceneLoaded = {controller, [=] { controller->SceneLoaded(); }};
    _gameGameLoader->OnGameLoaded = {controller, [=] { controller->GameLoaded(); }};
    _gameGameLoader->OnSceneObjectsLoaded = {controller, [=] { controller->HandleSceneObjectsLoaded(); }};
    _gameGameLoader->OnPlayerControlReceived = {controller, [=] { controller->PlayerControlReceived(); }};

    SocialEngine::Initialize(SocialLinkTypes::facebook);
    PelkoService::Current().ShowPrivacyAgreement(_settings.PublisherApplicationId,
                                                 *PreloaderScreen::Instance->PopupsRoot(), *this);
    AdService::Current().Initialize(*_gameGameLoader, _settings.AdApplicationKey);
}

// The configuration goes last, since objects of the game point into it, as the portrait window
// does with _selected.
void GameRunner::ShutDown() {
    _gameGameLoader.Reset();
    _session.reset();
    DB::Unload();
}

void GameRunner::RestartIfAsked() {
    if (!GameController::Instance->TakeRestartRequest())
        return;
    ShutDown();
    StartUp();
}

void GameRunner::InitAnalytics() {
    std::unique_ptr<IAnalytics> service = std::make_unique<AppAnalytics>();
    // The wrapper for errors goes directly around the service, inside the one for user properties,
    // and only where developer keys are allowed.
    if (Devkey::AreAllowed)
        service = std::make_unique<AnalyticsErrorLogWrapper>(std::move(service));
    auto sink = std::make_unique<AnalyticsWithUserProperty>(std::move(service));
    // Set before the sink is provided, so that the first events already have the user.
    sink->SetUserId(NetworkEngine::UserId());
    AnalyticsLocator::Provide(std::move(sink));
    AnalyticsManager::instance->StartLog(CreateEventGroups());
}

void GameRunner::InitPelko() {
    PelkoService& publisher = PelkoService::Current();
    publisher.Initialize(_settings.PublisherApplicationId, _settings.PublisherApplicationSecret);
    // Without a current user, an id is generated and the registration is tracked before the login.
    if (!publisher.HasCurrentUser()) {
        publisher.SetUserId(publisher.GenerateUserId());
        publisher.TrackRegistration();
    }
    publisher.TrackLogin();
    // Set last: until then SetPelkoServiceActive does nothing, so a pause during the agreement
    // does not reach a service that has not been initialized.
    _pelkoInitialized = true;
}

void GameRunner::onUserHasAcceptedGDPR(bool /*withAdvertising*/) {
    InitPelko();
    InitAnalytics();
    _gameGameLoader->Load();
}

void GameRunner::onGDPRError() {
    Application::Quit();
}

// One change of the window stands for both a change of focus and a pause. Hiding it therefore
// raises the time lock by two, and showing it asks for the session twice.
void GameRunner::HandleWindow(bool isHidden) {
    // A window that is hidden has done both, in the order in which a phone tells them.
    if (isHidden) {
        HandleFocus(false);
        HandlePause(true);
    } else {
        HandlePause(false);
        HandleFocus(true);
    }
}

void GameRunner::HandlePause(bool isPaused) {
    AdService::Current().SetPaused(isPaused);
    Sound::SetPaused(isPaused);
    if (isPaused) {
        SetRunnerTimeLock(_runnerTimeLock + 1);
        GameController::Instance->Pause();
        SetPelkoServiceActive(false);
    } else {
        GameController::Instance->Resume();
        SetPelkoServiceActive(true);
        RestoreSessionWithGameServer();
    }
}

void GameRunner::HandleFocus(bool hasFocus) {
    NotificationManager* notifications = NotificationManager::instance;
    if (hasFocus) {
        if (notifications)
            notifications->ClearMessages();
        SocialEngine::ActivateApp();
        RestoreSessionWithGameServer();
    } else {
        SetRunnerTimeLock(_runnerTimeLock + 1);
        if (notifications)
            notifications->RegisterMessages();
    }
}

void GameRunner::SetPelkoServiceActive(bool isActive) {
    if (!_pelkoInitialized)
        return;
    if (isActive)
        PelkoService::Current().NotifyStart();
    else
        PelkoService::Current().NotifyStop();
}

void GameRunner::RestoreSessionWithGameServer() {
    // Before the game is loaded no server is asked, and each return takes back its own lock at
    // once: 2, 1, 0.
    if (!GameController::Instance->IsGameLoaded)
        return SetRunnerTimeLock(_runnerTimeLock - 1);
    if (++_reconnectLockRestore > 1)
        return;  // the restoration that is running pays this return back too

    constexpr ConnectionCheckOptions Insisting{.Required = true, .BlockGame = true, .ShowRetry = true};
    // The ping comes first, and only its success leads to the request for the time, whose answer
    // ends the wait.
    const auto askForTheTime = [this, Insisting] {
        ConnectivityManager::instance->CheckConnection(
            this, NetworkEngine::ServerTimeRequest, [this] { HandleSessionRestored(); }, {},
            ConnectionCheckType::TimeSync, Insisting);
    };
    ConnectivityManager::instance->CheckConnection(this, NetworkEngine::PingRequest, askForTheTime, {},
                                                   ConnectionCheckType::Ping, Insisting);
}

void GameRunner::HandleSessionRestored() {
    // Pays back all returns so far in one step, and the zero lets the next return start a new
    // check. If the window was hidden, shown and hidden again before the answer, the lock stands
    // at 4 with 2 returns: 2 remain, and time stays locked.
    SetRunnerTimeLock(_runnerTimeLock - std::exchange(_reconnectLockRestore, 0));
    // A restart replaces the farm, so the listeners to the focus are not told first.
    if (IsClockPutBack())
        return Restart();
    EventAggregator::instance->HandleGameFocusChanged(true);
}

void GameRunner::DebugHandleTimeLock() {
    if (CheatManager::DisableTimeLock)
        SetRunnerTimeLock(0);
}

void GameRunner::SetRunnerTimeLock(int value) {
    // After DebugHandleTimeLock a running restoration still subtracts its returns. Without the
    // limit, 0 minus 2 would leave -2, and the next hiding would only reach 0 and not lock the
    // time.
    _runnerTimeLock = std::max(value, 0);
    TimeUtils::SetLockTime(_runnerTimeLock > 0);
}

}  // namespace game
