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
    /// The farm that is being played; the managers point into it. Null until the loader has found the farm.
    std::unique_ptr<game::PlayerState> PlayerState;
    /// Nothing is saved before this is true, so that a half-built farm never takes the place of a whole one.
    bool IsGameLoaded = false;
    /// True once the loading screen has made way, and the player can act.
    bool PlayerControl = false;
    /// True in tests and measurements: the farm is not saved by itself, and the server hears nothing of it.
    bool IsDetached = false;
    /// Handed in by the game's start. It makes the managers that don't exist yet, and gives all of them in the order in
    /// which they are initialised.
    std::function<std::vector<IManager*>()> CreateManagers;

    GameController();
    ~GameController() override;

    /// Loads the device's farm, else the server's copy, else a new one. Throws a `SaveEngine::LoadError`.
    void SetState(std::string_view stateFromServer, bool forceFromServer);
    void SetState(game::PlayerState state);

    // The milestones of a start, in the order in which they are passed

    void Initialize() override;
    void SceneLoaded() override;
    void GameLoaded();
    void HandleSceneObjectsLoaded();
    void PlayerControlReceived();

    void Pause() override;
    void Resume() override;
    /// Saves the farm, then ends scenes and managers. The farm's state stays.
    void TearDown() override;

    void SaveGame(bool saveToNetwork);

    /// Starts the game anew after this frame, when none of its code is on the stack.
    void RestartGame() { _isRestartAsked = true; }
    /// Starts the game anew after this frame, with a farm from the server. False for a text that is no farm; nothing
    /// has changed then.
    bool LoadAndRestartGame(std::string_view state);
    /// Whether the game is to start anew now. The main loop asks once a frame, and the request is gone with the answer.
    bool TakeRestartRequest() { return std::exchange(_isRestartAsked, false); }

private:
    bool MaySave() const { return IsGameLoaded && !IsDetached; }
    /// Saves the farm here and on the server, as it may be the last time.
    void SaveBeforeLeaving();
    void SubscribeSaveTriggers();

    std::vector<IManager*> _managers;
    /// The farm that another one has replaced. Until the restart, the managers go on playing on it.
    std::unique_ptr<game::PlayerState> _replacedState;
    bool _isRestartAsked = false;
};

}  // namespace game
