#include "game/camera/CameraManager.h"

#include "game/camera/FarmCamera.h"
#include "game/core/EventAggregator.h"
#include "game/player/PlayerState.h"

namespace game {

void CameraManager::Initialize(PlayerState& state) {
    _state = &state.CameraState;
    EventAggregator& hub = *EventAggregator::instance;
    hub.OnHalfSecondTick.Add(this, &CameraManager::ApplyOnce);
    hub.OnCameraPositionChanged.Add(this, &CameraManager::RememberPosition);
    hub.OnCameraLookAt.Add(this, [this](Vec3 target) { _state->SetPosition(target); });
    hub.OnCameraForceZoom.Add(this, [this](float factor) { _state->zoomFactor = factor; });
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
        _state->SetPosition(FarmCamera::Instance->Position());
}

}  // namespace game
