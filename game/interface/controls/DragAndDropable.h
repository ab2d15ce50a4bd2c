#pragma once

#include "engine/time/Clock.h"
#include "engine/ui/drag/Draggable.h"
#include "game/Game.h"

namespace game {

struct IDropTarget;

/// What a dragged item means. A component on the node of a `DragAndDropable`, or that itself, derives from this.
struct IDropable {
    virtual bool CanBeDroppedOn(IDropTarget& target, const PointerEvent& event) = 0;
    /// Before the target receives it.
    virtual void DropOn(IDropTarget& target, const PointerEvent& event) = 0;
};

/// A component that takes drops derives from this. Its node, or one below, must be hit by the pointer.
struct IDropTarget : DropTarget {
    virtual bool CanBeDropped(IDropable& droppable, const PointerEvent& event) = 0;
    /// Whenever an item moves over it.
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
    /// An item of the world leaves its parent while it is carried, as one of the interface always does.
    bool Unparent = false;
    /// It is the child of its target, if that is in the interface, while the two act on the drop.
    bool Reparent = false;
    /// Seconds.
    float LongTapTargetTime = 1;

    static DragAndDropable* CurrentActiveObject() { return dynamic_cast<DragAndDropable*>(Current()); }
    /// Whether any item is being dragged.
    static bool IsActive() { return Current() != nullptr; }

    IDropable* Dropable() const { return GetNode()->Get<IDropable>(); }
    /// Whether letting go now would be a drop.
    bool CanBeDroppedOn(const PointerEvent& event) { return AcceptingTarget(event) != nullptr; }

    void StartDetectLongTap();
    void StopLongTap() { _longTap.Cancel(); }
    /// Since the last press.
    bool IsLongTapPerformed() const { return _isLongTapPerformed; }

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
