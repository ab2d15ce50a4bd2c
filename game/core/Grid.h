#pragma once

#include <compare>
#include <vector>

#include <boost/describe/class.hpp>

namespace game {

/// A tile of the farm. An object at (X, Y) stands at (X, 0, Y) in the world.
struct Point {
    int X = 0, Y = 0;

    Point operator+(Point other) const { return {X + other.X, Y + other.Y}; }
    Point operator-(Point other) const { return {X - other.X, Y - other.Y}; }
    // These two round toward zero.
    Point operator*(float factor) const { return {static_cast<int>(X * factor), static_cast<int>(Y * factor)}; }
    Point operator/(float divisor) const { return {static_cast<int>(X / divisor), static_cast<int>(Y / divisor)}; }
    auto operator<=>(const Point&) const = default;
};
BOOST_DESCRIBE_STRUCT(Point, (), (X, Y))

/// A rectangle of tiles. The tiles at `X + Width` and at `Y + Height` lie outside.
struct Area {
    int X = 0, Y = 0, Width = 0, Height = 0;

    Point Position() const { return {X, Y}; }
    Point Size() const { return {Width, Height}; }
    bool IsEmpty() const { return Width <= 0 || Height <= 0; }
    bool Contains(Point tile) const { return !Intersection({tile.X, tile.Y, 1, 1}).IsEmpty(); }
    /// The tiles that both areas have. Safe for any numbers, such as those of a damaged save.
    Area Intersection(const Area& other) const;
    /// All tiles of the area, column by column.
    std::vector<Point> Tiles() const;

    bool operator==(const Area&) const = default;
};
BOOST_DESCRIBE_STRUCT(Area, (), (X, Y, Width, Height))

/// An area far larger than any map.
constexpr Area AnyMap{-1000, -1000, 2000, 2000};

}  // namespace game
