// Not in use: nodes and vectors have enough operations of their own.
#pragma once

#include "engine/core/Math.h"
#include "game/Game.h"

namespace engine {
class Node;
}

namespace game {

/// The same vector with one coordinate replaced.
template <class Vector>
Vector WithX(Vector vector, float x) {
    vector.x = x;
    return vector;
}

template <class Vector>
Vector WithY(Vector vector, float y) {
    vector.y = y;
    return vector;
}

inline Vec3 WithZ(Vec3 vector, float z) {
    return {vector.x, vector.y, z};
}

/// The same colour with one channel replaced.
constexpr Color WithR(Color color, float red) {
    return {red, color.G, color.B, color.A};
}

constexpr Color WithG(Color color, float green) {
    return {color.R, green, color.B, color.A};
}

constexpr Color WithB(Color color, float blue) {
    return {color.R, color.G, blue, color.A};
}

constexpr Color WithA(Color color, float alpha) {
    return color.WithAlpha(alpha);
}

void DestroyAllchild(Node& parent);

float DistanceTo(const Node& from, const Node& to);
float DistanceTo(const Node& from, Vec3 point);
/// The distance as seen from above.
float DistanceIgnoreYTo(const Node& from, Vec3 point);

/// Moves the node for one frame at `speed` units a second, and lands exactly on the point.
void StepTo(Node& moved, Vec3 point, float speed);

}  // namespace game
