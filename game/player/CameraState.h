#pragma once

#include "engine/core/Describe.h"
#include "engine/core/Math.h"
#include "game/Game.h"

namespace game {

/// Where the player looked last: the farm opens there the next time.
struct CameraState {
    float PositionX = 0, PositionY = 0, PositionZ = 0;
    float zoomFactor = 0;

    Vec3 Position() const { return {PositionX, PositionY, PositionZ}; }
    void SetPosition(Vec3 position) {
        PositionX = position.x;
        PositionY = position.y;
        PositionZ = position.z;
    }
};
BOOST_DESCRIBE_STRUCT(CameraState, (), (PositionX, PositionY, PositionZ, zoomFactor))

}  // namespace game
