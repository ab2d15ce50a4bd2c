/*
 * Reads insets and anchors from template text and does the longer arithmetic of flat affine maps.
 * Anchors are tried as names first and as numbers after that. The inverse and the test for
 * collapse rest on the same determinant, so they agree on which maps can be undone.
 */
#include "engine/ui/Geometry.h"

#include "engine/core/Parse.h"

namespace engine {
namespace {

struct NamedAnchors {
    std::string_view Name;
    Anchors Value;
};

const NamedAnchors AnchorNames[] = {
    {"top-left", Anchors::At({0, 1})},          {"top", Anchors::At({0.5f, 1})},
    {"top-right", Anchors::At({1, 1})},         {"left", Anchors::At({0, 0.5f})},
    {"center", Anchors::At({0.5f, 0.5f})},      {"right", Anchors::At({1, 0.5f})},
    {"bottom-left", Anchors::At({0, 0})},       {"bottom", Anchors::At({0.5f, 0})},
    {"bottom-right", Anchors::At({1, 0})},      {"stretch", Anchors::Stretch()},
    {"stretch-top", {{0, 1}, {1, 1}}},          {"stretch-middle", {{0, 0.5f}, {1, 0.5f}}},
    {"stretch-bottom", {{0, 0}, {1, 0}}},       {"stretch-left", {{0, 0}, {0, 1}}},
    {"stretch-center", {{0.5f, 0}, {0.5f, 1}}}, {"stretch-right", {{1, 0}, {1, 1}}},
};

/// Reads four numbers; two stand for the same two again.
Vec4 ParseTwoOrFour(std::string_view text) {
    // Two numbers are doubled: "50 78" becomes 50 78 50 78, which as insets is 50 at the sides and
    // 78 at top and bottom.
    if (Split(text).size() != 2)
        return ParseAs<Vec4>(text);
    const Vec2 pair = ParseAs<Vec2>(text);
    return {pair, pair};
}

float Determinant(const Affine& map) {
    return map.X.x * map.Y.y - map.X.y * map.Y.x;
}

}  // namespace

void Parse(std::string_view text, Insets& value) {
    const Vec4 numbers = ParseTwoOrFour(text);
    value = {numbers[0], numbers[1], numbers[2], numbers[3]};
}

void Parse(std::string_view text, Anchors& value) {
    for (const NamedAnchors& named : AnchorNames) {
        if (IsSameName(named.Name, text)) {
            value = named.Value;
            return;
        }
    }
    // Text without a single digit can only be a misspelt name, so the error speaks of names rather
    // than numbers.
    if (text.find_first_of("0123456789") == std::string_view::npos)
        throw ContentError("'{}' is no name of a place, such as top-left, center, stretch or stretch-top", text);
    const Vec4 numbers = ParseTwoOrFour(text);
    value = {{numbers[0], numbers[1]}, {numbers[2], numbers[3]}};
}

Rect Affine::operator()(const Rect& rect) const {
    const Vec2 center = (*this)(rect.Center()), half = rect.Size() * 0.5f;
    // Absolute values make both half axes count outwards. A unit square turned by 45 degrees gets
    // 0.354 + 0.354 = 0.707 along each axis.
    const Vec2 extent = glm::abs(X * half.x) + glm::abs(Y * half.y);
    return {center - extent, center + extent};
}

bool Affine::IsCollapsed() const {
    return std::abs(Determinant(*this)) < 1e-12f;
}

Affine Affine::Inverse() const {
    // A factor of zero makes both axes and the origin zero, where a division would give
    // infinities.
    const float factor = IsCollapsed() ? 0 : 1 / Determinant(*this);
    Affine inverse{Vec2(Y.y, -X.y) * factor, Vec2(-Y.x, X.x) * factor};
    inverse.Origin = -inverse.Direction(Origin);
    return inverse;
}

}  // namespace engine
