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
    /// Called whenever the item moves over the target.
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
    /// Where the item is carried, seen from the finger, in canvas or world units.
    Vec3 CarryOffset{0};
    /// Whether the item drifts to `CarryOffset` from where it was grabbed.
    bool IsAligned = true;
    /// The item stays in place until the finger has been this far from it.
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
    /// Puts the item back where its drag began, and cancels the drag if it is still going on.
    void Revert();

    /// The front-most target under a pixel; null if there is none.
    static DropTarget* TargetAt(Vec2 pixel);
    /// The front-most target under the pointer, if it may be clicked and both sides agree to the drop; else null.
    DropTarget* AcceptingTarget(const PointerEvent& event);
    /// The point under a pixel in the plane of the drag, in the space of `Node::Position`.
    Vec3 PointAt(Vec2 pixel) const;

    Event<> OnDragBegan;
    /// Raised once for each drag, when the item is back.
    Event<DragEnd> OnDragEnded;

protected:
    virtual bool CanBeDroppedOn(DropTarget& /*target*/, const PointerEvent& /*event*/) { return true; }
    /// Called before the target receives the item. Wherever the two put it, it goes home afterwards.
    virtual void DropOn(DropTarget& /*target*/, const PointerEvent& /*event*/) {}
    /// Called whenever the finger moves.
    virtual void HandleDrag(const PointerEvent& /*event*/) {}
    /// Called whenever the item is placed.
    virtual void HandlePositionChange() {}

    // A class that overrides these calls them.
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
        std::optional<RectFrame::Placement> Placement;  ///< only of an interface item, as is the placeholder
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
