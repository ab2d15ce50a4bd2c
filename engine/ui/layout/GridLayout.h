#pragma once

#include "engine/ui/layout/Layout.h"

namespace engine {

/// Puts its members into cells of one size, row by row.
///
///     <GridLayout cell-size="160 180" spacing="12 20" columns="5" align="top">
///
/// `rows="2"` fixes the rows instead; with neither it has as many columns as fit. `by-columns="true"` fills column by
/// column, and `start-corner="bottom-right"` begins elsewhere than top left.
class GridLayout : public LayoutGroup {
public:
    Vec2 CellSize() const { return _cellSize; }
    Vec2 Spacing() const { return _spacing; }
    /// How many columns and rows there are, where that is fixed; else 0. Fixing one number frees the other.
    int Columns() const { return _columns; }
    int Rows() const { return _rows; }
    void SetColumns(int columns);

    float PreferredWidth() const override;
    float PreferredHeight(float width) const override;

protected:
    /// How many members there are, and how many columns and rows they take.
    struct Shape {
        int Members = 0, Columns = 0, Rows = 0;
    };
    /// The column and row of a member, from the top left. A special grid may also put it between cells.
    virtual Vec2 CellOf(int index, const Shape& shape) const;
    /// A cell that was counted from the start corner, counted from the top left.
    Vec2 FromStartCorner(Vec2 cell, const Shape& shape) const;
    bool FillsByColumns() const { return _byColumns; }

    void Arrange() override;

private:
    Shape ShapeAt(float width) const;
    Vec2 SizeOf(const Shape& shape) const;

    Vec2 _cellSize{100};
    Vec2 _spacing{0};
    int _columns = 0;
    int _rows = 0;
    bool _byColumns = false;
    Anchors _startCorner = Anchors::At({0, 1});

    BOOST_DESCRIBE_CLASS(GridLayout, (LayoutGroup), (), (),
                         (_cellSize, _spacing, _columns, _rows, _byColumns, _startCorner))
};

/// How many cells of that length, with spacing between them, go into the room; at least one.
int CellsThatFit(float room, float cell, float spacing);
/// How many lines so many cells take.
constexpr int LinesFor(int cells, int perLine) {
    return (cells + perLine - 1) / perLine;
}

}  // namespace engine
