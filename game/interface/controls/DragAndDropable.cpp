/*
 * Translates between the engine's drag and drop and the game's own interfaces. IDropTarget finds
 * the IDropable on the dragged item's node and passes the engine's calls on to the overloads that
 * take one; an item without it is refused or ignored. DragAndDropable goes the other way and casts
 * the engine's target to IDropTarget. Its long tap is a delayed call that letting go or disabling
 * cancels.
 */
#include "game/interface/controls/DragAndDropable.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Canvas.h"

namespace game {

COMPONENT(DragAndDropable)

namespace {

IDropable* DropableOf(const Draggable& item) {
    return item.GetNode()->Get<IDropable>();
}

}  // namespace

bool IDropTarget::CanBeDropped(Draggable& item, const PointerEvent& event) {
    IDropable* droppable = DropableOf(item);
    return droppable && CanBeDropped(*droppable, event);
}

void IDropTarget::GiveDropFeedback(Draggable& item, const PointerEvent& event) {
    if (IDropable* droppable = DropableOf(item))
        GiveDropFeedback(*droppable, event);
}

void IDropTarget::ReceiveDrop(Draggable& item, const PointerEvent& event) {
    if (IDropable* droppable = DropableOf(item))
        ReceiveDrop(*droppable, event);
}

void DragAndDropable::StartDetectLongTap() {
    StopLongTap();
    _isLongTapPerformed = false;
    _longTap = DelayedCall(this, LongTapTargetTime, [this] { CompleteLongTap(); });
}

void DragAndDropable::CompleteLongTap() {
    StopLongTap();
    _isLongTapPerformed = true;
}

void DragAndDropable::OnBeginDrag(const PointerEvent& event) {
    Draggable::OnBeginDrag(event);
    // Checked after the base has handled the event, so that IsDragged tells whether a drag is
    // under way.
    if (Unparent && IsDragged() && !Canvas::Above(GetNode()))
        GetNode()->SetParent(nullptr, Keep::WorldPlace);
}

void DragAndDropable::Disabled() {
    Draggable::Disabled();
    StopLongTap();
}

bool DragAndDropable::CanBeDroppedOn(DropTarget& target, const PointerEvent& event) {
    auto* gameTarget = dynamic_cast<IDropTarget*>(&target);
    return gameTarget && Dropable() && Dropable()->CanBeDroppedOn(*gameTarget, event);
}

void DragAndDropable::DropOn(DropTarget& target, const PointerEvent& event) {
    // The move comes before the DropOn call below, so the IDropable already finds the item under
    // its target.
    if (Node* place = dynamic_cast<Component&>(target).GetNode(); Reparent && Canvas::Above(place))
        GetNode()->SetParent(place, Keep::WorldPlace);
    // Expects a target that CanBeDroppedOn has accepted, since that established both the IDropable
    // and the cast.
    Dropable()->DropOn(dynamic_cast<IDropTarget&>(target), event);
}

}  // namespace game
