/*
 * Takes a game through its life: loads its scene, starts the controller found in it, hides it
 * during a trip to the bank, and hands over the result. A finished run reports through
 * `_onComplete`, a failed start through `OnFailed`.
 */
#include "game/fair/minigame/MiniGameController.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Sunlight.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "game/fair/minigame/MiniGameBase.h"

namespace game {

void MiniGameController::StartMiniGame(const InputData& input, Callback<const ResultData&> onComplete) {
    _onComplete = std::move(onComplete);
    // `input` is copied into the callback, which may run after this method has returned.
    LoadAsync<Template>(this, "scenes/" + _sceneName, [this, input](const Asset<Template>&) {
        try {
            Load(input);
        } catch (const std::exception&) {
            LogFailure("Loading " + _sceneName);
            // Clears away a scene that was loaded before the failure; if there is none, `Unload`
            // does nothing.
            Unload();
            return OnFailed.Raise();
        }
        OnLoad.Raise();
    });
}

/// The farm's scene stays the active one: what the farm makes meanwhile must not go with the game.
void MiniGameController::Load(const InputData& input) {
    _scene = &Scene::LoadBeside(_sceneName);
    _controller = _scene->Top()->GetBelow<MiniGameBase>();
    if (!_controller)
        throw ContentError("The scene '{}' holds no game", _sceneName);
    // Joined before `Begin`, so that a request made during the set-up is heard.
    _controller->OnShopRequest.Add(this, &MiniGameController::SendShopRequest);
    _controller->OnCloseRequest.Add(this, &MiniGameController::CloseMiniGame);
    _controller->Begin(input);
}

void MiniGameController::SendShopRequest() {
    SetShown(false);
    OnShopRequest.Raise(_controller->Resources().HardAmount);
}

void MiniGameController::ResumeMiniGame(int hardAmountNew) {
    SetShown(true);
    _controller->ResumeMiniGame(hardAmountNew);
}

void MiniGameController::CloseMiniGame() {
    // All that is needed from `_controller` is read before `Unload`, as it lives in the scene that
    // goes.
    _controller->SaveAnalyticsData();
    const ResultData result{_controller->FinalScore(), _controller->Resources()};
    Unload();
    _onComplete(result);
}

/// Switches off only what is seen. Deactivating the game's nodes would end their routines.
void MiniGameController::SetShown(bool isShown) {
    for (Component* part : _scene->Top()->GetAllBelow<Component>()) {
        if (dynamic_cast<Camera*>(part) || dynamic_cast<Canvas*>(part) || dynamic_cast<Sunlight*>(part))
            part->SetOn(isShown);
    }
}

// `Leave` calls this too, perhaps before a scene has been loaded.
void MiniGameController::Unload() {
    if (_scene)
        _scene->Unload();
}

}  // namespace game
