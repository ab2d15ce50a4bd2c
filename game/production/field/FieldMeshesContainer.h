#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

/// The soil of a field, in one shape for each number of cells that are still locked.
class FieldMeshesContainer : public Component {
public:
    std::vector<Ref<Node>> MeshByLockedCellsCount;

    /// Shows that shape alone; the last one for any greater number.
    void Show(size_t lockedCells);

    BOOST_DESCRIBE_CLASS(FieldMeshesContainer, (Component), (MeshByLockedCellsCount), (), ())
};

}  // namespace game
