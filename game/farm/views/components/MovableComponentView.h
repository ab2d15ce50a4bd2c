#pragma once

#include "engine/core/Event.h"
#include "engine/input/Pointer.h"
#include "engine/motion/Tween.h"
#include "game/core/Grid.h"
#include "game/farm/views/components/BaseComponentView.h"

namespace engine {
class Body;
}

namespace game {

/// Lifts an object, lets it follow the finger while the farm scrolls at the screen's edges, and sets it down again.
class MovableComponentView : public BaseComponentView, public PressHandler, public DragHandler {
public:
    /// The heights of a carried object and of a resting one.
    static constexpr float FlyOffset = 0.5f;
    static constexpr float DefaultPositionY = 0;

    /// Whether the object bounces when its next rise or drop ends.
    bool NeedBounceEffect = false;

    Event<> OnPick, OnPickAnimationComplete;
    Event<> OnDrop, OnDropAnimationComplete;
    Event<Point> OnPositionChange;
    /// Comes when a press on the object has ended.
    Event<> OnDown;

    /// `PickUp` lifts the object unless it flies already; `Drop` sets it down unless it rests.
    void PickUp();
    void Drop();

    bool CanMoveToTouchPosition() const { return _isFlying && !_isHolding && !_isDragging; }
    /// Takes the middle of the object to the ground under the finger.
    void MoveToTouchPosition();
    virtual void SetNewPosition(Vec3 position);
    /// Moves the object to a tile, at the height that it has.
    void SetNewPosition(Point tile);

    /// Scrolls, after a moment, so that no button covers the carried object; `alsoFromSides`, so that it is clear of
    /// the screen's sides and of the menu of looks, too. A finger that still holds it takes it along itself.
    void BringIntoSight(bool alsoFromSides) const;

    void HandleAdditionalActiveMeshesChange() override;

private:
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& /*event*/) override { LetGo(); }
    void Disabled() override { LetGo(); }

    void TakeHold();
    void LetGo();
    void FollowFinger();
    void ScrollAtEdges(float deltaTime);
    void SetInFront(bool isInFront);
    void UpperThread();
    void LowerThread();

    bool _isFlying = false;
    bool _isHolding = false;   // pressed while it rested
    bool _isDragging = false;  // the finger has the flying object, and the camera is locked
    Subscription _edgeScroll;
    float _gripHeight = 0;
    Vec3 _offset{0};  // from the point that the finger grips to the node
    RunningTween _flight;
    std::vector<Ref<Body>> _shadowCasters;
};

/// Moves by whole tiles, and tells of each only once.
class MovableByGridComponentView : public MovableComponentView {
public:
    using MovableComponentView::SetNewPosition;
    void SetNewPosition(Vec3 position) override;

private:
    Point _bufferPosition{-1, -1};
};

}  // namespace game
