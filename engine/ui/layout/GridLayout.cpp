/*
 * Places members in cells of equal size. ShapeAt derives the columns and rows from the number of
 * members and the width, and SizeOf turns them into a block size. The preferred sizes and Arrange
 * all build on these two, so measuring and placing agree.
 */
#include "engine/ui/layout/GridLayout.h"

#include <limits>

#include "engine/scene/ComponentClass.h"

namespace engine {

COMPONENT(GridLayout)

int CellsThatFit(float room, float cell, float spacing) {
    constexpr float RoundingSlack = 0.001f, Countless = 1e6f;
    const float pitch = cell + spacing;
    // The last cell needs no spacing after it, so one is added to the room: 340 with cells of 100
    // and spacing 20 gives 360 / 120 = 3. The upper bound keeps infinite room within an int.
    return static_cast<int>(pitch > 0 ? std::clamp((room + spacing + RoundingSlack) / pitch, 1.0f, Countless)
                                      : Countless);
}

void GridLayout::SetColumns(int columns) {
    Change(_columns, columns);
    Change(_rows, 0);
}

float GridLayout::PreferredWidth() const {
    return SizeOf(ShapeAt(std::numeric_limits<float>::infinity())).x + Padding().Sum().x;
}

float GridLayout::PreferredHeight(float width) const {
    return SizeOf(ShapeAt(width)).y + Padding().Sum().y;
}

Vec2 GridLayout::CellOf(int index, const Shape& shape) const {
    const Vec2 cell =
        _byColumns ? Vec2(index / shape.Rows, index % shape.Rows) : Vec2(index % shape.Columns, index / shape.Columns);
    return FromStartCorner(cell, shape);
}

Vec2 GridLayout::FromStartCorner(Vec2 cell, const Shape& shape) const {
    const Vec2 corner = _startCorner.Center(), mirrored = Vec2(shape.Columns - 1, shape.Rows - 1) - cell;
    // Rows count downwards while y grows upwards, so a start corner in the lower half mirrors the
    // row.
    return {corner.x > 0.5f ? mirrored.x : cell.x, corner.y < 0.5f ? mirrored.y : cell.y};
}

void GridLayout::Arrange() {
    const Shape shape = ShapeAt(RectFrame::Of(this).Width());
    const Rect block = Aligned(SizeOf(shape));
    int index = 0;
    for (RectFrame* member : Members()) {
        const Vec2 passed = CellOf(index++, shape) * (_cellSize + _spacing);
        const Vec2 min(block.Min.x + passed.x, block.Max.y - passed.y - _cellSize.y);
        member->Place({min, min + _cellSize});
    }
}

GridLayout::Shape GridLayout::ShapeAt(float width) const {
    const int members = static_cast<int>(Members().size());
    if (members == 0)
        return {};
    if (_columns <= 0 && _rows > 0)
        return {members, LinesFor(members, _rows), std::min(_rows, members)};
    const int columns = _columns > 0 ? _columns : CellsThatFit(width - Padding().Sum().x, _cellSize.x, _spacing.x);
    // Two members in five columns take up two, so alignment moves only the cells in use.
    return {members, std::min(columns, members), LinesFor(members, columns)};
}

Vec2 GridLayout::SizeOf(const Shape& shape) const {
    return shape.Members == 0 ? Vec2(0) : Vec2(shape.Columns, shape.Rows) * (_cellSize + _spacing) - _spacing;
}

}  // namespace engine
