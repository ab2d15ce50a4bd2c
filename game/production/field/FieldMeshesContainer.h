#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

/// The soil of a field, in one shape for each number of cells that are still locked.
class FieldMeshesContainer : public Component {
public:
    std::vector<Ref<Node>> MeshByLockedCellsCount;

    /// Shows the shape for this number of locked cells, and hides the others. Numbers without a shape of their own get
    /// the last one.
    void Show(size_t lockedCells);

    BOOST_DESCRIBE_CLASS(FieldMeshesContainer, (Component), (MeshByLockedCellsCount), (), ())
};

}  // namespace game
