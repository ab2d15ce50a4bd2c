/*
 * Switches on one soil shape by clamping the locked count to the last index: with four shapes, 7
 * locked cells show index 3.
 */
#include "game/production/field/FieldMeshesContainer.h"

#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(FieldMeshesContainer)

void FieldMeshesContainer::Show(size_t lockedCells) {
    const size_t count = MeshByLockedCellsCount.size();
    for (size_t index = 0; index < count; ++index)
        MeshByLockedCellsCount[index]->SetActive(index == std::min(lockedCells, count - 1));
}

}  // namespace game
