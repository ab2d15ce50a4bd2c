#pragma once

#include "engine/core/Describe.h"
#include "game/player/CameraState.h"

namespace game {

/// The whole saved game. Each feature adds its part here, and its manager changes that part in place.
struct PlayerState {
    /// A new farm, as the start settings describe it.
    static PlayerState NewGame();

    game::CameraState CameraState;
};
BOOST_DESCRIBE_STRUCT(PlayerState, (), (CameraState))

}  // namespace game
