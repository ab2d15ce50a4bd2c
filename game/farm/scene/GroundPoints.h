#pragma once

#include <optional>

#include "engine/core/Math.h"
#include "game/Game.h"
#include "game/core/Grid.h"

/// Which point or tile of the farm's ground lies under a pixel.
namespace game {

/// The point that the farm camera shows at a pixel, on the level plane at `height`. None without a farm camera, or in
/// the sky.
std::optional<Vec3> GroundPointAt(Vec2 pixel, float height = 0);
/// The ground under the finger, or zero.
Vec3 GetTouchPosition();
/// The tile in the middle of the screen, or `otherwise` if there is none.
Point GetCameraCenterPosition(Point otherwise);

/// The tile's corner with the smallest coordinates.
inline Vec3 ToWorld(Point tile) {
    return {tile.X, 0, tile.Y};
}

inline Point TileAt(Vec3 point) {
    return {static_cast<int>(point.x), static_cast<int>(point.z)};
}

}  // namespace game
