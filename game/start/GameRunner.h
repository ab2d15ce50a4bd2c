#pragma once

#include <memory>

#include "engine/app/Application.h"
#include "game/Game.h"
#include "game/start/LocalServer.h"

namespace game {

/// Runs the game in an application: starts it, tells it when the window goes and comes, restarts it and ends it.
class GameRunner : public Object {
public:
    /// Throws a ContentError where the content is too broken to play.
    explicit GameRunner(Application& application);
    ~GameRunner() override;

    /// Starts the game anew after this frame. Only window, sound device and preferences stay. A start that fails
    /// ends the program, as the first one does.
    static void Restart();

private:
    class Run;

    void HandlePause(bool isPaused);
    void RestartIfAsked();

    Application& _application;
    LocalServer _server;
    std::unique_ptr<Run> _run;
};

}  // namespace game
