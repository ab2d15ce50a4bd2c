/*
 * Moves a dragged node with no canvas above it to the Overlay layer, and puts its saved layer back
 * when the drag ends.
 */
#include "game/production/recipes/FarmDragAndDropableBase.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Canvas.h"

namespace game {

COMPONENT(FarmDragAndDropableBase)

void FarmDragAndDropableBase::Created() {
    OnDragBegan.Add(this, [this] {
        layerSave = GetNode()->Layer();
        if (!Canvas::Above(GetNode()))
            GetNode()->SetLayer("Overlay");
    });
    OnDragEnded.Add(this, [this] { GetNode()->SetLayer(layerSave); });
}

}  // namespace game
