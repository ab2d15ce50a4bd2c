#pragma once

#include "engine/core/Describe.h"
#include "game/Game.h"

namespace game {

/// The whole saved game. Each feature adds its part here, and its manager changes that part in place.
struct PlayerState {};
BOOST_DESCRIBE_STRUCT(PlayerState, (), ())

}  // namespace game
