#pragma once

#include <optional>

#include "engine/app/Application.h"
#include "game/network/publisher/PelkoService.h"
#include "game/settings/notifications/NotificationFile.h"
#include "game/start/FarmRest.h"
#include "game/start/GameRunnerSettings.h"
#include "game/start/LocalServer.h"
#include "game/start/Session.h"

namespace game {

class GameLoader;

/// Runs the game in an application: starts it once the player agrees, tells it when the window goes and comes, restarts
/// it and ends it.
class GameRunner : public Object, private ConsentDelegate {
public:
    static inline Ref<GameRunner> Instance;

    /// Throws a ContentError where not even the loading screen can be shown.
    explicit GameRunner(Application& application);
    ~GameRunner() override;

    /// Starts the game anew after this frame. Only window, sound device, server and preferences stay.
    static void Restart();
    /// For testers: the clock runs again although the server has not answered, if `CheatManager` allows that.
    void DebugHandleTimeLock();

private:
    void StartUp();
    void ShutDown();
    void RestartIfAsked();
    void InitAnalytics();
    void InitPelko();

    void onUserHasAcceptedGDPR(bool withAdvertising) override;
    void onGDPRError() override;

    void HandleWindow(bool isHidden);
    void HandlePause(bool isPaused);
    void HandleFocus(bool hasFocus);
    void SetPelkoServiceActive(bool isActive);
    /// The time of day runs on only when the server has confirmed it: a player cannot hurry it while the game is away.
    void RestoreSessionWithGameServer();
    void HandleSessionRestored();
    void SetRunnerTimeLock(int value);

    Application& _application;
    LocalServer _server;
    NotificationFile _notifications;
    GameRunnerSettings _settings;
    FarmRest _rest;
    std::optional<Session> _session;
    Own<GameLoader> _gameGameLoader;

    /// Pauses and losses of the focus that still wait for their return.
    int _runnerTimeLock = 0;
    /// Returns that wait for the server's answer.
    int _reconnectLockRestore = 0;
    bool _pelkoInitialized = false;
};

}  // namespace game
