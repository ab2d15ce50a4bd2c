#pragma once

#include "engine/ui/layout/GridLayout.h"
#include "game/Game.h"

namespace game {

/// A grid whose short row stands centred under the full ones.
class TriangleGridLayoutGroup : public GridLayout {
    Vec2 CellOf(int index, const Shape& shape) const override;

    BOOST_DESCRIBE_CLASS(TriangleGridLayoutGroup, (GridLayout), (), (), ())
};

}  // namespace game
