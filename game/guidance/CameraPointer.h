#pragma once

#include "game/core/NotYet.h"

/// Shows the player, as the game opens, what has called them back.
namespace game::CameraPointer {

inline void PointCameraOnStart() {
    NotYet("guidance: point the camera at the start");
}

inline void Clear() {
    NotYet("guidance: forget where the camera was pointed");
}

}  // namespace game::CameraPointer
