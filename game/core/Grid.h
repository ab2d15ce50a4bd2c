#pragma once

#include <compare>

#include <boost/describe/class.hpp>

namespace game {

/// A tile of the farm. An object at (X, Y) stands at (X, 0, Y) in the world.
struct Point {
    int X = 0, Y = 0;

    Point operator+(Point other) const { return {X + other.X, Y + other.Y}; }
    Point operator-(Point other) const { return {X - other.X, Y - other.Y}; }
    auto operator<=>(const Point&) const = default;
};
BOOST_DESCRIBE_STRUCT(Point, (), (X, Y))

/// A rectangle of tiles. Those at `X + Width` and at `Y + Height` lie outside.
struct Area {
    int X = 0, Y = 0, Width = 0, Height = 0;

    bool operator==(const Area&) const = default;
};
BOOST_DESCRIBE_STRUCT(Area, (), (X, Y, Width, Height))

}  // namespace game
