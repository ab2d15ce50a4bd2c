#include "game/interface/controls/layouts/TriangleGridLayoutGroup.h"

#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(TriangleGridLayoutGroup)

Vec2 TriangleGridLayoutGroup::CellOf(int index, const Shape& shape) const {
    const int inShortRow = shape.Members % shape.Columns;
    if (FillsByColumns() || inShortRow == 0)
        return GridLayout::CellOf(index, shape);
    const int empty = shape.Columns - inShortRow;
    const bool startsAtBottom = FromStartCorner(Vec2(0), shape).y > 0;
    const bool isInShortRow = startsAtBottom ? index < inShortRow : index >= shape.Members - inShortRow;
    const int place = startsAtBottom && !isInShortRow ? index + empty : index;
    const Vec2 cell(place % shape.Columns, place / shape.Columns);
    return FromStartCorner(cell + Vec2(isInShortRow ? static_cast<float>(empty) / 2 : 0, 0), shape);
}

}  // namespace game
