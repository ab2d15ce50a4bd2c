#pragma once

#include "engine/core/Math.h"
#include "engine/ui/Geometry.h"

namespace engine {
class Node;
}

namespace game {

/// How far the counters and the rows of buttons reach into the screen, in canvas units.
constexpr engine::Insets DisplayDepth{190, 136, 190, 210};

/// What the counters and the rows of buttons leave free of the screen, in canvas units from its middle. Whoever speaks
/// over the farm keeps his bubble in there.
engine::Rect RoomWithinDisplay();

/// Words behind a counter or beyond the screen's edge are lost: moves an orb as little as its sheet needs to be read.
void KeepWithinDisplay(engine::Node& orb, engine::Node& sheet);

}  // namespace game
