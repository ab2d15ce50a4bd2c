#pragma once

#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "game/core/BaseController.h"
#include "game/core/BaseManager.h"

namespace game {

/// Owns the farm that is being played, takes the managers through their passes, and decides when the farm is saved.
class GameController : public BaseController<GameController> {
public:
    /// None until the loader has found the farm. The managers point into it.
    std::unique_ptr<game::PlayerState> PlayerState;
    /// Until then nothing is saved, so that a half-built farm never takes the place of a whole one.
    bool IsGameLoaded = false;
    /// The loading screen has made way.
    bool PlayerControl = false;
    /// The farm is not saved by itself, and the server hears nothing of it: as in tests and measurements.
    bool IsDetached = false;
    /// From the game's start. Makes the managers that don't exist yet, and gives all in the order of the passes.
    std::function<std::vector<IManager*>()> CreateManagers;

    GameController();
    ~GameController() override;

    /// The device's farm, else the server's copy, else a new one. Throws a `SaveEngine::LoadError`.
    void SetState(std::string_view stateFromServer, bool forceFromServer);
    void SetState(game::PlayerState state);

    // The milestones of a start, in their order

    void Initialize() override;
    void SceneLoaded() override;
    void GameLoaded();
    void HandleSceneObjectsLoaded();
    void PlayerControlReceived();

    void Pause() override;
    void Resume() override;
    /// Saves, then ends scenes and managers. The state stays.
    void TearDown() override;

    void SaveGame(bool saveToNetwork);

    /// Starts the game anew after this frame, when none of its code is on the stack.
    void RestartGame() { _isRestartAsked = true; }
    /// The same with a farm from the server. Refuses an empty or unreadable text, and then nothing has changed.
    bool LoadAndRestartGame(std::string_view state);
    /// For the main loop.
    bool TakeRestartRequest() { return std::exchange(_isRestartAsked, false); }

private:
    void SubscribeSaveTriggers();

    std::vector<IManager*> _managers;
    /// Until the restart, the managers go on playing on the farm that has been replaced.
    std::unique_ptr<game::PlayerState> _replacedState;
    bool _isRestartAsked = false;
};

}  // namespace game
