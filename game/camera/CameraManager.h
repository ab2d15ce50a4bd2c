#pragma once

#include "game/core/BaseManager.h"
#include "game/player/CameraState.h"

namespace game {

/// Keeps the camera's place and zoom in the saved game, and hands them to the camera once that exists.
class CameraManager : public BaseManager<CameraManager> {
public:
    void Initialize(PlayerState& state) override;
    void HandleSceneObjectsLoad() override { ApplyOnce(); }

    /// Whether the camera has taken over the saved place. Until then it ignores the player.
    bool IsStateApplied() const { return _isStateApplied; }
    void ApplyState();

private:
    void ApplyOnce();
    void RememberPosition();
    void Keep();

    CameraState* _state = nullptr;
    CameraState _latest;  // of the view, which the player may not have chosen
    bool _isStateApplied = false;
};

}  // namespace game
