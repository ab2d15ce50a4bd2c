#pragma once

#include <string_view>

#include "engine/core/Describe.h"
#include "engine/core/Math.h"

namespace engine {

/// A colour that changes from top to bottom. In templates "#FBCB7B #E2944A", a single colour, or "none".
struct Gradient {
    Color Top, Bottom;
};
void Parse(std::string_view text, Gradient& value);

/// A line around a shape. In templates its width and colour, "4 #8A4A1E", or "none".
struct Stroke {
    float Width = 0;
    Color Ink;
};
void Parse(std::string_view text, Stroke& value);

/// A shadow under a shape. In templates how much lower it lies, its blur, opacity and colour, "14 44 0.5 #2C1604", or
/// "none".
struct DropShadow {
    float Drop = 0;
    float Blur = 0;
    Color Ink{0, 0, 0, 0};
};
void Parse(std::string_view text, DropShadow& value);

/// How a rounded rectangle looks.
struct ShapeStyle {
    /// One radius for all corners, or those at the top left, top right, bottom right and bottom left. At most half the
    /// shorter side counts.
    Vec4 Radius{0};
    Gradient Fill;
    /// A line around the shape, which lies inside the rectangle.
    Stroke Edge;
    DropShadow Shadow;
};
BOOST_DESCRIBE_STRUCT(ShapeStyle, (), (Radius, Fill, Edge, Shadow))

}  // namespace engine
