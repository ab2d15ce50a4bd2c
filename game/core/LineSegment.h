#pragma once

#include "engine/core/Math.h"
#include "game/Game.h"

namespace game {

struct LineSegment {
    Vec2 start, end;
};

}  // namespace game
