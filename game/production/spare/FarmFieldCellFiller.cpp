/*
 * Passes the drag events of its base on as its own, leaving out the DragEnd value at the end.
 */
#include "game/production/spare/FarmFieldCellFiller.h"

#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(FarmFieldCellFiller)

void FarmFieldCellFiller::Created() {
    FarmDragAndDropableBase::Created();
    OnDragBegan.Add(this, [this] { OnBeginDragAction.Raise(); });
    OnDragEnded.Add(this, [this](DragEnd) { OnEndDragAction.Raise(); });
}

}  // namespace game
