#pragma once

#include <string_view>

#include "engine/core/Math.h"

namespace engine {

/// Indices into a `Vec2`, for what works alike along both axes.
constexpr int Horizontal = 0, Vertical = 1;

/// Distances from the four edges. In templates "left top right bottom", "sides top-and-bottom", or one for all.
struct Insets {
    float Left = 0, Top = 0, Right = 0, Bottom = 0;

    Vec2 Low() const { return {Left, Bottom}; }
    Vec2 High() const { return {Right, Top}; }
    Vec2 Sum() const { return Low() + High(); }
    Rect Shrink(Rect rect) const { return {rect.Min + Low(), rect.Max - High()}; }
    Rect Grow(Rect rect) const { return {rect.Min - Low(), rect.Max + High()}; }
    bool operator==(const Insets&) const = default;
};
void Parse(std::string_view text, Insets& value);

/// Where a rectangle holds on to its parent's, as shares of that from its bottom left. Along an axis on which the two
/// differ it stretches with the parent. In templates "minX minY maxX maxY", a point "x y", or a name:
///
///     top-left     top      top-right        stretch                                        the whole parent
///     left         center   right            stretch-top, stretch-middle, stretch-bottom    its whole width
///     bottom-left  bottom   bottom-right     stretch-left, stretch-center, stretch-right    its whole height
struct Anchors {
    Vec2 Min{0.5f}, Max{0.5f};

    static Anchors At(Vec2 point) { return {point, point}; }
    static Anchors Stretch() { return {Vec2(0), Vec2(1)}; }
    Vec2 Center() const { return (Min + Max) * 0.5f; }
    bool Stretches(int axis) const { return Min[axis] != Max[axis]; }
    bool operator==(const Anchors&) const = default;
};
void Parse(std::string_view text, Anchors& value);

/// Moves, turns and scales points of a plane.
struct Affine {
    Vec2 X{1, 0}, Y{0, 1}, Origin{0};

    /// What a matrix does to x and y, without z.
    static Affine Flat(const Mat4& matrix) { return {Vec2(matrix[0]), Vec2(matrix[1]), Vec2(matrix[3])}; }

    Vec2 Direction(Vec2 vector) const { return X * vector.x + Y * vector.y; }
    Vec2 operator()(Vec2 point) const { return Direction(point) + Origin; }
    /// The upright rectangle around the mapped one.
    Rect operator()(const Rect& rect) const;
    /// The two in one: first `inner`, then this.
    Affine operator*(const Affine& inner) const {
        return {Direction(inner.X), Direction(inner.Y), (*this)(inner.Origin)};
    }

    /// Whether it flattens the plane to a line or a point.
    bool IsCollapsed() const;
    /// What undoes this. If it is collapsed, nothing does, and the answer maps everything to zero.
    Affine Inverse() const;
};

}  // namespace engine
