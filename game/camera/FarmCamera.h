#pragma once

#include <optional>

#include "engine/core/Event.h"
#include "engine/draw/Camera.h"
#include "engine/motion/Curve.h"
#include "engine/motion/Tween.h"
#include "engine/time/Routine.h"
#include "game/Game.h"

namespace game {

struct CameraState;

enum class ReliefScrollerState { None, TestScrolling, Scrolling, Inertia };

/// Marks the surface on which drags grab the farm. The camera tilts only in a scene that has one.
class CameraHitPlane : public Component {
    BOOST_DESCRIBE_CLASS(CameraHitPlane, (Component), (), (), ())
};

/// The view of the farm. Its node is a rig on the ground at the middle of the view; the engine's camera is a child
/// that stands up and back from it, the farther the larger the zoom factor.
///
/// The static operations do nothing while there is no farm: popups also open on the loading screen.
class FarmCamera : public Component {
public:
    static inline Ref<FarmCamera> Instance;

    /// Takes a counted lock: the player can't scroll or zoom, but the game can. `includeLookAt` ends a running look-at.
    /// The lock ends with its owner at the latest.
    static void Lock(const Object* owner, bool includeLookAt = false);
    /// Gives back one of this owner's locks, and never another's.
    static void DecreaseLock(const Object* owner);
    /// Drops the counted locks of all holders.
    static void Unlock();

    /// Scrolls to the ground under a point and raises `OnCameraFinishedScroll`: slowing down all the way, or, if
    /// `inertial`, speeding up first.
    static void LookAt(Vec3 position, bool blocked, bool inertial);
    static void LookAt(Vec3 position, float duration, Ease ease);
    /// Zooms, also beyond the range that the player has.
    static void Zoom(float zoomFactor, float duration, Ease ease);
    /// Scrolls and zooms to where the view was before. A look-at or zoom that follows takes over from where this is.
    static void GoBack(Vec3 position, float zoomFactor);
    /// Stops a look-at scroll and the easing of the zoom where they are.
    static void CancelLook();
    /// Holds a counted lock until `CancelFollow`, the next `Follow` or the owner's end. Unless `isRigid`, it catches up
    /// with the target first.
    static void Follow(const Object* owner, Node* target, Vec3 followOffset, bool isRigid);
    static void CancelFollow();
    /// Puts the view back inside the borders.
    static void LimitForcedMove();

    /// Scrolls, after a moment, so that a panel over the farm comes clear of the screen's edges and of the heads-up
    /// display. Its middle and size are in canvas units from the middle of the screen.
    static void GetObjectInBounds(Vec2 position, Vec2 size, float customScaleMod, float topOffsetY);
    /// Scrolls, after a moment and once nothing is pressed, so that the ground at one place of the screen comes to
    /// another. Units are those of `GetObjectInBounds`, and of the calls of both the last holds.
    static void Carry(Vec2 from, Vec2 to);
    /// The place nearest to `position` that the middle of a panel can have. Margins are left, bottom, right and top;
    /// above the top margin of `hudOffset` only the column between its side margins is free.
    static Vec2 GetBoundedPosition(Vec4 offset, Vec4 hudOffset, Vec2 size, Vec2 position);
    /// The point of the ground that is seen at a place of the screen, in the units of `GetObjectInBounds`. Zero if none
    /// is seen there.
    static Vec3 GetRayPoint(Vec2 screenPosition);

    static float MinZoom();
    static float MaxZoom();

    /// How quickly a look-at and the zoom close in; presentations borrow them for a while.
    float MainSpeed = 3;
    float ZoomSpeed = 6;
    /// The limit for a look-at at a building, which should not go beyond this z.
    Vec3 SafeCameraPosition{260, 0, 238};
    Event<> OnInitialized;

    Camera* EngineCamera() const { return _camera; }
    Node* FollowTarget() const { return _follower ? _followTarget.Get() : nullptr; }

    Vec3 Position() const;
    /// Where a look-at scroll is going to end. The position while there is none.
    Vec3 Goal() const { return _lookAt ? _lookAt->Target : Position(); }
    void SetPosition(Vec3 position);
    void AddPosition(Vec3 offset) { SetPosition(Position() + offset); }
    float ZoomFactor() const { return _zoomFactor; }
    /// Sets the zoom at once, within the player's range.
    void SetZoomFactor(float zoomFactor);
    void SetState(const CameraState& state);

    ReliefScrollerState State() const { return _scrollState; }
    void ClearScroll() { _scrollState = ReliefScrollerState::None; }
    /// True only while the finger drags. In the glide that follows, a tap counts as one.
    bool IsScrollingOrInertia() const { return _scrollState == ReliefScrollerState::Scrolling; }
    bool IsScrollToPosition() const { return _lookAt.has_value(); }
    bool IsZooming() const { return _pinch.has_value(); }
    /// From the start of a pinch until its last finger is lifted.
    bool HasZoomingTouches() const { return _hasZoomingTouches; }
    bool IsZoomToFactor() const { return _targetFactor.has_value(); }
    /// Whether the player is dragging or pinching the view of the farm.
    static bool IsMovedByHand() {
        return Instance && (Instance->IsScrollingOrInertia() || Instance->HasZoomingTouches());
    }

    int LockCount() const;
    void SetOverridingLock(bool isOn);
    bool IsLocked() const { return LockCount() > 0 || _overridingLock; }

    // Nothing calls this at present.

    /// A lock that `Unlock` doesn't open.
    bool OverridingLock() const { return _overridingLock; }

private:
    /// The ground that the finger holds, as the camera saw it when the drag began.
    struct StartScrollInfo {
        Vec3 OriginalCameraPos;
        Vec3 LocalStartPoint;
        Quat StartRotation;
        Vec3 OriginalNormal;
    };
    struct ZoomingStateParams {
        int TouchA, TouchB;
        float Delta;  ///< pixels between the fingers
        float Factor;
    };
    struct LookAtScroll {
        Vec3 Target;
        bool IsEased;
    };

    void Created() override;
    void Update(float deltaTime) override;
    void LateUpdate(float deltaTime) override;

    void StopPlayerInput(bool includeLookAt);
    void StopLooking();

    void StepScroll(float deltaTime);
    void StartDrag();
    void Drag(float deltaTime);
    void Glide(float deltaTime);
    void KeepInBordersAndTilt(float deltaTime);
    Vec3 WithinBorders(Vec3 position) const;

    void StepZoom();
    void StepPinch();
    void EaseZoom(float deltaTime);
    void PlaceCamera();

    void StepLookAt(float deltaTime);
    void EndLookAt();

    Vec3 _minCameraPosition{0};
    Vec3 _maxCameraPosition{0};
    /// The camera's tilt in degrees over the rig's z.
    Curve RotatioinMappingCurve;
    float _easeAcceleration = 4;
    float _easeOutRadius = 4;
    float _easeScaling = 1;
    float _maxSpeed = 10;
    float _mouseWheelInfluence = 0.25f;

    Ref<Camera> _camera;
    Ref<CameraHitPlane> _hitPlane;
    float _tilt = 0;
    float _initialTilt = 0;

    ReliefScrollerState _scrollState = ReliefScrollerState::None;
    Vec2 _downCursorPosition;
    StartScrollInfo _startScrollInfo;
    Vec3 _lastDelta;  // the glide, in units a 60th of a second

    float _zoomFactor = 1;
    std::optional<float> _targetFactor;
    std::optional<ZoomingStateParams> _pinch;
    bool _hasZoomingTouches = false;
    RunningTween _zoomTween;

    std::optional<LookAtScroll> _lookAt;
    float _lookAtSpeed = 0;
    RunningTween _lookAtTween;
    RunningRoutine _delayedMoveInBounds;

    Ref<const Object> _follower;
    Ref<Node> _followTarget;
    Vec3 _followOffset;
    bool _followsRigidly = false;

    std::vector<Lifetime> _locks;
    bool _overridingLock = false;

    BOOST_DESCRIBE_CLASS(FarmCamera, (Component), (ZoomSpeed, SafeCameraPosition), (),
                         (_minCameraPosition, _maxCameraPosition, RotatioinMappingCurve, _easeAcceleration,
                          _easeOutRadius, _easeScaling, _maxSpeed, _mouseWheelInfluence))
};
REQUIRED(FarmCamera, _minCameraPosition, _maxCameraPosition)

}  // namespace game
