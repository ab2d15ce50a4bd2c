#include "game/camera/FarmCamera.h"

#include <algorithm>

#include <glm/gtx/intersect.hpp>

#include "engine/input/Collider.h"
#include "engine/input/Input.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Scene.h"
#include "game/camera/CameraManager.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/core/EventAggregator.h"
#include "game/interface/UIManager.h"
#include "game/player/CameraState.h"

namespace game {

COMPONENT(FarmCamera)
COMPONENT(CameraHitPlane)

namespace {

using enum ReliefScrollerState;

const Vec3 CameraOffset(-6.5f, 10, -6.5f);
constexpr float Yaw = 45;
/// How far a pinch may stretch the zoom beyond its range before it springs back.
constexpr float PinchOvershoot = 0.25f;
/// The share of its way to the finger that the grabbed ground covers in a 60th of a second.
constexpr float DragFollow = 0.5f;

Vec3 OnGround(Vec3 point) {
    return {point.x, 0, point.z};
}

template <class T>
T CloseIn(T from, T to, float rate, float deltaTime) {
    return glm::mix(from, to, std::min(rate * deltaTime, 1.0f));
}

std::vector<Touch> FingersDown() {
    std::vector<Touch> fingers;
    std::ranges::copy_if(Input::Touches(), std::back_inserter(fingers), &Touch::IsDown);
    return fingers;
}

}  // namespace

// Locks

void FarmCamera::Lock(const Object* owner, bool includeLookAt) {
    if (!Instance)
        return;
    std::erase_if(Instance->_locks, std::not_fn(&Lifetime::IsAlive));
    Instance->_locks.emplace_back(owner);
    Instance->StopPlayerInput(includeLookAt);
}

void FarmCamera::DecreaseLock(const Object* owner) {
    if (!Instance)
        return;
    if (const auto lock = std::ranges::find(Instance->_locks, Lifetime(owner)); lock != Instance->_locks.end())
        Instance->_locks.erase(lock);
}

void FarmCamera::Unlock() {
    if (Instance)
        Instance->_locks.clear();
}

int FarmCamera::LockCount() const {
    return static_cast<int>(std::ranges::count_if(_locks, &Lifetime::IsAlive));
}

void FarmCamera::SetOverridingLock(bool isOn) {
    if (isOn && !IsLocked())
        StopPlayerInput(false);
    _overridingLock = isOn;
}

void FarmCamera::StopPlayerInput(bool includeLookAt) {
    if (includeLookAt && _lookAt)
        _lookAt->Target = Position();
    // A pinch that is cut short springs back like any other.
    if (_pinch && _targetFactor)
        _targetFactor = std::clamp(*_targetFactor, MinZoom(), MaxZoom());
    _scrollState = None;
    _pinch.reset();
    _hasZoomingTouches = false;
}

// What the game asks for

void FarmCamera::LookAt(Vec3 position, bool /*blocked*/, bool inertial) {
    if (!Instance)
        return;
    Instance->_scrollState = None;
    Instance->_lookAtTween.Stop();
    Instance->_lookAt = {OnGround(position), inertial};
    EventAggregator::instance->HandleCameraLookAt(OnGround(position));
}

void FarmCamera::LookAt(Vec3 position, float duration, Ease ease) {
    FarmCamera* camera = Instance;
    if (!camera)
        return;
    camera->_scrollState = None;
    camera->_lookAt.reset();
    camera->_lookAtTween.Finish();
    EventAggregator::instance->HandleCameraLookAt(OnGround(position));
    camera->_lookAtTween = Tween(camera, camera->Position(), OnGround(position), duration, [camera](Vec3 reached) {
                               camera->SetPosition(reached);
                           }).With(ease);
}

void FarmCamera::Zoom(float zoomFactor, float duration, Ease ease) {
    FarmCamera* camera = Instance;
    if (!camera)
        return;
    camera->_zoomTween.Finish();
    camera->_targetFactor.reset();
    camera->_zoomTween = Tween(camera, camera->_zoomFactor, zoomFactor, duration, [camera](float reached) {
                             camera->_zoomFactor = reached;
                             camera->PlaceCamera();
                         }).With(ease);
    if (duration <= 0)
        camera->_zoomTween.Finish();
    EventAggregator::instance->HandleCameraForceZoom(zoomFactor);
}

void FarmCamera::GoBack(Vec3 position, float zoomFactor) {
    if (!Instance)
        return;
    LookAt(position, false, false);
    Instance->_zoomTween.Stop();
    Instance->_targetFactor = zoomFactor;
    EventAggregator::instance->HandleCameraForceZoom(zoomFactor);
}

void FarmCamera::CancelLook() {
    if (Instance)
        Instance->StopLooking();
}

void FarmCamera::StopLooking() {
    _delayedMoveInBounds.Stop();
    _lookAt.reset();
    _lookAtSpeed = 0;
    _targetFactor.reset();
}

void FarmCamera::Follow(const Object* owner, Node* target, Vec3 followOffset, bool isRigid) {
    if (!Instance)
        return;
    CancelFollow();
    Instance->_follower = owner;
    Instance->_followTarget = target;
    Instance->_followOffset = followOffset;
    Instance->_followsRigidly = isRigid;
    CancelLook();
    Lock(owner);
}

void FarmCamera::CancelFollow() {
    if (Instance)
        DecreaseLock(std::exchange(Instance->_follower, nullptr));
}

void FarmCamera::LimitForcedMove() {
    if (Instance)
        Instance->SetPosition(Instance->WithinBorders(Instance->Position()));
}

float FarmCamera::MinZoom() {
    return DB::CameraSettings().ZoomFactorRange->Min;
}

float FarmCamera::MaxZoom() {
    return DB::CameraSettings().ZoomFactorRange->Max;
}

Vec3 FarmCamera::Position() const {
    return GetNode()->Position();
}

void FarmCamera::SetPosition(Vec3 position) {
    GetNode()->SetPosition(OnGround(position));
    EventAggregator::instance->HandleCameraPositionChanged();
}

void FarmCamera::SetZoomFactor(float zoomFactor) {
    _zoomFactor = std::clamp(zoomFactor, MinZoom(), MaxZoom());
    PlaceCamera();
}

void FarmCamera::SetState(const CameraState& state) {
    SetPosition(state.Position());
    SetZoomFactor(state.zoomFactor);
}

// The frame

void FarmCamera::Created() {
    _camera = GetNode()->GetBelow<Camera>(Search::All);
    if (!_camera)
        throw ContentError("the farm camera needs a Camera below it");
    Instance = this;
    _tilt = _initialTilt = _camera->GetNode()->LocalEuler().x;
    _camera->FieldOfView = DB::CameraSettings().DefaultFov;
    MainSpeed = static_cast<float>(DB::CameraSettings().SpeedMove);
    _camera->GetNode()->SetLocalPosition(CameraOffset * _zoomFactor);

    EventAggregator& hub = *EventAggregator::instance;
    hub.OnWorkerSilhouetteDropped.Add(this, &FarmCamera::ClearScroll);
    hub.OnPlayerControlReceived.Add(this, [this] { _hitPlane = FindAnywhere<CameraHitPlane>(); });
    OnInitialized.Raise();
}

void FarmCamera::Update(float deltaTime) {
    if (!_camera || (CameraManager::instance && !CameraManager::instance->IsStateApplied()))
        return;
    if (!IsLocked()) {
        if (!UIManager::instance->IsDevkeysVisible())
            StepScroll(deltaTime);
        StepZoom();
    }
    StepLookAt(deltaTime);
    EaseZoom(deltaTime);
}

void FarmCamera::LateUpdate(float deltaTime) {
    if (!FollowTarget() || _lookAt)
        return;
    // Measured on the ground, where the rig stays: it could never come near a target in the air.
    const Vec3 goal = OnGround(_followTarget->Position() + _followOffset);
    const float step = std::max(3 * glm::distance(Position(), goal), 15.0f) * deltaTime;
    const Vec3 next = _followsRigidly ? goal : MoveToward(Position(), goal, step);
    _followsRigidly = next == goal;
    SetPosition(next);
}

// Scrolling

void FarmCamera::StepScroll(float deltaTime) {
    if (FingersDown().size() >= 2)
        return ClearScroll();

    if (_scrollState == Scrolling) {
        Drag(deltaTime);
    } else if (_scrollState == Inertia) {
        Glide(deltaTime);
    } else if (_scrollState == TestScrolling &&
               glm::distance(Input::PointerPosition(), _downCursorPosition) >= Input::DragThreshold()) {
        StartDrag();
    }

    if (Input::WentDown()) {
        _scrollState = TestScrolling;
        _lastDelta = {};
        _downCursorPosition = Input::PointerPosition();
    } else if ((_scrollState == TestScrolling || _scrollState == Scrolling) && !Input::IsHeld()) {
        const bool wasCancelled = !Input::WentUp() || Input::Touches().front().Phase == TouchPhase::Cancelled;
        _scrollState = wasCancelled ? None : Inertia;
    } else if (_scrollState == Inertia && glm::length(_lastDelta) < 0.001f) {
        _scrollState = None;
    }
    KeepInBordersAndTilt(deltaTime);
}

void FarmCamera::StartDrag() {
    // The ground under the press, not under the finger by now: a quick drag would lose its first stretch.
    const Ray ray = _camera->ScreenToRay(_downCursorPosition);
    std::optional<Vec3> point = GroundPoint(ray);
    Vec3 normal = Axis::Up;
    if (const auto ground = CastRay(ray, {.Layers = {"Ground"}}))
        point = ground->Point;
    if (const auto relief = CastRay(ray, {.Layers = {"CameraHitPlane"}, .MaxDistance = 50})) {
        point = relief->Point;
        normal = relief->Normal;
    }
    if (!point)
        return;

    StopLooking();
    const Node& eye = *_camera->GetNode();
    _startScrollInfo = {eye.Position(), *point - eye.Position(), eye.Rotation(), normal};
    _scrollState = Scrolling;
}

void FarmCamera::Drag(float deltaTime) {
    const Quat turned = _camera->GetNode()->Rotation() * glm::inverse(_startScrollInfo.StartRotation);
    const Vec3 grabbed = _startScrollInfo.OriginalCameraPos + turned * _startScrollInfo.LocalStartPoint;
    const Ray ray = _camera->ScreenToRay(Input::PointerPosition());
    float distance = 0;
    // A mouse that has left the window may point at the horizon or above it.
    if (!glm::intersectRayPlane(ray.Origin, ray.Direction, grabbed, turned * _startScrollInfo.OriginalNormal,
                                distance) ||
        distance > _camera->Far || deltaTime == 0)
        return;

    const Vec3 step = OnGround(ray.At(distance) - grabbed) * SharePerFrame(DragFollow, deltaTime);
    _lastDelta = step / (DragFollow * deltaTime * 60);
    AddPosition(-step);
}

void FarmCamera::Glide(float deltaTime) {
    _lastDelta *= 1 - SharePerFrame(4.0f / 60, deltaTime);
    AddPosition(-_lastDelta * deltaTime * 60.0f);
}

void FarmCamera::KeepInBordersAndTilt(float deltaTime) {
    SetPosition(WithinBorders(Position()));
    // A look-at beyond the border would push against it for ever, and its callers wait for its end.
    if (_lookAt)
        _lookAt->Target = WithinBorders(_lookAt->Target);
    const bool isEditing = UIManager::instance->IsBusyWith(Activity::Building);
    const bool restsForEditing = isEditing && static_cast<int>(_tilt) == static_cast<int>(_initialTilt);
    if (restsForEditing || !_hitPlane || RotatioinMappingCurve.IsEmpty())
        return;
    _tilt = glm::mix(_tilt, RotatioinMappingCurve.At(Position().z), SharePerFrame(0.5f, deltaTime));
    _camera->GetNode()->SetLocalEuler({_tilt, Yaw, 0});
}

Vec3 FarmCamera::WithinBorders(Vec3 position) const {
    return OnGround(glm::clamp(position, _minCameraPosition, _maxCameraPosition));
}

// Zooming

void FarmCamera::StepZoom() {
    const std::vector<Touch> fingers = FingersDown();
    _hasZoomingTouches &= !fingers.empty();
    if (_pinch) {
        StepPinch();
    } else if (fingers.size() >= 2) {
        if (const float spread = glm::distance(fingers[0].Position, fingers[1].Position); spread > 0) {
            StopLooking();
            _pinch = {fingers[0].Id, fingers[1].Id, spread, _zoomFactor};
            _hasZoomingTouches = true;
        }
    } else if (Input::Wheel() != 0) {
        StopLooking();
        _targetFactor = std::clamp(_zoomFactor * (1 - Input::Wheel() * _mouseWheelInfluence), MinZoom(), MaxZoom());
    }
}

void FarmCamera::StepPinch() {
    const std::vector<Touch> fingers = FingersDown();
    const auto a = std::ranges::find(fingers, _pinch->TouchA, &Touch::Id);
    const auto b = std::ranges::find(fingers, _pinch->TouchB, &Touch::Id);
    if (a == fingers.end() || b == fingers.end()) {
        _pinch.reset();
        _targetFactor = std::clamp(_targetFactor.value_or(_zoomFactor), MinZoom(), MaxZoom());
        return;
    }
    const float spread = std::max(glm::distance(a->Position, b->Position), 1e-3f);
    _targetFactor =
        std::clamp(_pinch->Factor * _pinch->Delta / spread, MinZoom() - PinchOvershoot, MaxZoom() + PinchOvershoot);
}

void FarmCamera::EaseZoom(float deltaTime) {
    if (!_targetFactor)
        return;
    if (std::abs(_zoomFactor - *_targetFactor) <= 0.01f)
        return _targetFactor.reset();
    _zoomFactor = CloseIn(_zoomFactor, *_targetFactor, ZoomSpeed, deltaTime);
    PlaceCamera();
}

void FarmCamera::PlaceCamera() {
    Node& eye = *_camera->GetNode();
    if (eye.LocalPosition() == CameraOffset * _zoomFactor)
        return;
    eye.SetLocalPosition(CameraOffset * _zoomFactor);
    EventAggregator::instance->HandleCameraPositionChanged();
}

// Looking at a point

void FarmCamera::StepLookAt(float deltaTime) {
    if (!_lookAt)
        return;
    const float distance = glm::distance(Position(), _lookAt->Target);
    if (!_lookAt->IsEased) {
        if (distance <= 0.1f)
            return EndLookAt();
        return SetPosition(CloseIn(Position(), _lookAt->Target, MainSpeed, deltaTime));
    }

    _lookAtSpeed = distance < _easeOutRadius
                       ? std::max(std::min(_maxSpeed, distance * _maxSpeed * _easeScaling / _easeOutRadius), 0.5f)
                       : std::min(_maxSpeed, _lookAtSpeed + _easeAcceleration * deltaTime);
    if (distance < _lookAtSpeed * deltaTime)
        return EndLookAt();
    SetPosition(MoveToward(Position(), _lookAt->Target, _lookAtSpeed * deltaTime));
}

void FarmCamera::EndLookAt() {
    _lookAt.reset();
    _lookAtSpeed = 0;
    EventAggregator::instance->HandleCameraPositionChanged();
    EventAggregator::instance->HandleCameraFinishedScroll(Position());
}

}  // namespace game
