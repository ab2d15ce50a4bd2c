#pragma once

#include "engine/core/Math.h"

namespace game {

/// What the counters and the rows of buttons leave free of the screen, in canvas units from its middle. Whoever speaks
/// over the farm keeps his bubble in there.
engine::Rect RoomWithinDisplay();

}  // namespace game
