#pragma once

#include "engine/time/Clock.h"
#include "engine/ui/drag/Draggable.h"
#include "game/Game.h"

namespace game {

struct IDropTarget;

/// Says what a dragged item means. The `DragAndDropable` itself or a component beside it derives from this.
struct IDropable {
    virtual bool CanBeDroppedOn(IDropTarget& target, const PointerEvent& event) = 0;
    /// Called before the target receives the item.
    virtual void DropOn(IDropTarget& target, const PointerEvent& event) = 0;
};

/// A component that takes drops derives from this. The pointer must hit its node, or one below.
struct IDropTarget : DropTarget {
    virtual bool CanBeDropped(IDropable& droppable, const PointerEvent& event) = 0;
    /// Called whenever an item moves over the target.
    virtual void GiveDropFeedback(IDropable& /*droppable*/, const PointerEvent& /*event*/) {}
    virtual void ReceiveDrop(IDropable& droppable, const PointerEvent& event) = 0;

private:
    bool CanBeDropped(Draggable& item, const PointerEvent& event) final;
    void GiveDropFeedback(Draggable& item, const PointerEvent& event) final;
    void ReceiveDrop(Draggable& item, const PointerEvent& event) final;
};

/// Whatever the player drags in the game: recipes, seeds, feed. `Draggable` carries it and puts it back; this asks and
/// tells its `IDropable`, and notices a long tap.
class DragAndDropable : public Draggable, public PressHandler {
public:
    /// Takes an item of the world out of its parent while it is carried. One of the interface always leaves it.
    bool Unparent = false;
    /// Makes the item a child of its target while the two act on the drop, if the target is in the interface.
    bool Reparent = false;
    /// After how many seconds of pressing a long tap is noticed.
    float LongTapTargetTime = 1;

    /// Whether any item is being dragged.
    static bool IsActive() { return Current() != nullptr; }

    IDropable* Dropable() const { return GetNode()->Get<IDropable>(); }
    /// Whether the item would be dropped if the player let go now.
    bool CanBeDroppedOn(const PointerEvent& event) { return AcceptingTarget(event) != nullptr; }

    void StartDetectLongTap();
    void StopLongTap() { _longTap.Cancel(); }
    /// Whether there was a long tap since the last press.
    bool IsLongTapPerformed() const { return _isLongTapPerformed; }

    // Nothing calls this at present.

    static DragAndDropable* CurrentActiveObject() { return dynamic_cast<DragAndDropable*>(Current()); }

protected:
    // An override calls its base.
    virtual void CompleteLongTap();
    void OnPointerDown(const PointerEvent& /*event*/) override { StartDetectLongTap(); }
    void OnPointerUp(const PointerEvent& /*event*/) override { StopLongTap(); }
    void OnBeginDrag(const PointerEvent& event) override;
    void Disabled() override;

private:
    bool CanBeDroppedOn(DropTarget& target, const PointerEvent& event) final;
    void DropOn(DropTarget& target, const PointerEvent& event) final;

    PendingCall _longTap;
    bool _isLongTapPerformed = false;

    BOOST_DESCRIBE_CLASS(DragAndDropable, (Draggable), (Unparent, Reparent, LongTapTargetTime), (), ())
};

}  // namespace game
