#pragma once

#include <optional>

#include "engine/input/Pointer.h"
#include "engine/ui/RectFrame.h"

namespace engine {

class Camera;
class Draggable;

/// A component that takes dragged items also derives from this. Its node, or one below, must be hit by the pointer.
struct DropTarget {
    virtual bool CanBeDropped(Draggable& item, const PointerEvent& event) = 0;
    /// Whenever the item moves over it.
    virtual void GiveDropFeedback(Draggable& /*item*/, const PointerEvent& /*event*/) {}
    virtual void ReceiveDrop(Draggable& item, const PointerEvent& event) = 0;
};

enum class DragEnd { Dropped, NotDropped, Cancelled };

/// An item that the player carries to a drop target, in the interface or in the world; one at a time in the whole game.
///
/// An interface item travels on top of its canvas, while a placeholder keeps its place. However the drag ends, the item
/// is put back: what a drop means is up to the two sides. A second finger cancels the drag, and so does an item or a
/// home that is hidden; an item whose home is destroyed goes with it.
class Draggable : public Component, public DragHandler {
public:
    /// Where the item sits from the finger, in canvas or world units.
    Vec3 CarryOffset{0};
    /// Whether it drifts there from where it was grabbed.
    bool IsAligned = true;
    /// It stays in place until the finger has been this far from it.
    float DistanceToStartMoving = 0;
    /// Whether the pointer reaches what is under the carried item.
    bool LetsPointerThrough = true;

    /// The item that is being dragged, if any.
    static Draggable* Current();
    bool IsDragged() const { return Current() == this; }

    /// Puts the item back without a drop. Does nothing unless this item is being dragged.
    void CancelDrag() { End(DragEnd::Cancelled); }
    /// Ends the drag but leaves the item where it is, until `Revert`, its next drag, or its home is hidden.
    void StopDrag();
    /// Puts the item back where its drag began, and cancels that if it is still going on.
    void Revert();

    /// The front-most target under the pointer, and the same if it may be clicked and both sides agree to the drop.
    static DropTarget* TargetAt(Vec2 pixel);
    DropTarget* AcceptingTarget(const PointerEvent& event);
    /// The point under a pixel in the plane of the drag, in the space of `Node::Position`.
    Vec3 PointAt(Vec2 pixel) const;

    Event<> OnDragBegan;
    /// Once for each drag, when the item is back.
    Event<DragEnd> OnDragEnded;

protected:
    virtual bool CanBeDroppedOn(DropTarget& /*target*/, const PointerEvent& /*event*/) { return true; }
    /// Before the target receives it. Wherever the two put the item, it goes home afterwards.
    virtual void DropOn(DropTarget& /*target*/, const PointerEvent& /*event*/) {}
    /// Whenever the finger moves, and whenever the item is placed.
    virtual void HandleDrag(const PointerEvent& /*event*/) {}
    virtual void HandlePositionChange() {}

    // Who overrides these calls them.
    bool WantsDrag(const PointerEvent& event) const override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void Disabled() override;

private:
    /// Where the item came from.
    struct Home {
        Ref<Node> Parent;
        int SiblingIndex = 0;
        Vec3 Position, LocalPosition;
        Quat LocalRotation;
        Vec3 LocalScale;
        std::optional<RectFrame::Placement> Placement;  ///< for an interface item, as is the placeholder
        Ref<Node> Placeholder;
    };

    /// The target that the item was over last. One that is gone can no longer say where it came from.
    struct Visit {
        Ref<Component> Target;
        std::string IfGone;
    };

    void LiftOntoCanvas(Node* canvas);
    void Follow(float deltaTime);
    void MoveToFinger();
    void End(DragEnd end);
    void Release();
    void PutBack();

    std::optional<Home> _home;
    std::optional<Visit> _lastTarget;
    Ref<Camera> _camera;
    Subscription _following;
    int _finger = 0;
    Vec3 _fingerPoint{0};
    Vec3 _grabOffset{0};
    float _farthest = 0;

    BOOST_DESCRIBE_CLASS(Draggable, (Component), (CarryOffset, IsAligned, DistanceToStartMoving, LetsPointerThrough),
                         (), ())
};

}  // namespace engine
