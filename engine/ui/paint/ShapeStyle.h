#pragma once

#include <string_view>

#include "engine/core/Describe.h"
#include "engine/core/Math.h"

namespace engine {

/// "#FBCB7B #E2944A" from top to bottom, one colour, or "none".
struct Gradient {
    Color Top, Bottom;
};
void Parse(std::string_view text, Gradient& value);

/// "4 #8A4A1E": width and colour; or "none".
struct Stroke {
    float Width = 0;
    Color Ink;
};
void Parse(std::string_view text, Stroke& value);

/// "14 44 0.5 #2C1604": how much lower it lies, its blur, opacity and colour; or "none".
struct DropShadow {
    float Drop = 0;
    float Blur = 0;
    Color Ink{0, 0, 0, 0};
};
void Parse(std::string_view text, DropShadow& value);

/// A rounded rectangle.
struct ShapeStyle {
    /// One for all corners, or top left, top right, bottom right and bottom left. At most half the shorter side counts.
    Vec4 Radius{0};
    Gradient Fill;
    /// Lies inside the rectangle.
    Stroke Edge;
    DropShadow Shadow;
};
BOOST_DESCRIBE_STRUCT(ShapeStyle, (), (Radius, Fill, Edge, Shadow))

}  // namespace engine
