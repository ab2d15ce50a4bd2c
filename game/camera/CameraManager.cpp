#include "game/camera/CameraManager.h"

#include "game/camera/FarmCamera.h"
#include "game/core/EventAggregator.h"
#include "game/player/PlayerState.h"

namespace game {

void CameraManager::Initialize(PlayerState& state) {
    _state = &state.CameraState;
    _latest = *_state;
    EventAggregator& hub = *EventAggregator::instance;
    hub.OnHalfSecondTick.Add(this, &CameraManager::ApplyOnce);
    hub.OnHalfSecondTick.Add(this, &CameraManager::Keep);
    hub.OnCameraPositionChanged.Add(this, &CameraManager::RememberPosition);
    hub.OnCameraLookAt.Add(this, [this](Vec3 target) {
        _latest.SetPosition(target);
        Keep();
    });
    hub.OnCameraForceZoom.Add(this, [this](float factor) {
        _latest.zoomFactor = factor;
        Keep();
    });
}

/// While the player can't move the camera, it shows what a scene or a lesson wants seen. If the game ends in the middle
/// of that, he finds the farm as he had left it.
void CameraManager::Keep() {
    if (!FarmCamera::Instance || !FarmCamera::Instance->IsLocked())
        *_state = _latest;
}

void CameraManager::ApplyState() {
    FarmCamera::Instance->SetState(*_state);
}

void CameraManager::ApplyOnce() {
    if (_isStateApplied || !FarmCamera::Instance)
        return;
    _isStateApplied = true;
    EventAggregator::instance->OnHalfSecondTick.Remove(this, &CameraManager::ApplyOnce);
    ApplyState();
}

void CameraManager::RememberPosition() {
    // Before the saved place is applied, the camera's own would overwrite it.
    if (_isStateApplied && FarmCamera::Instance && !FarmCamera::Instance->IsScrollToPosition())
        _latest.SetPosition(FarmCamera::Instance->Position());
    Keep();
}

}  // namespace game
