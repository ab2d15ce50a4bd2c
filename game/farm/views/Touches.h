#pragma once

#include "game/Game.h"

namespace engine {
class Node;
}

namespace game {

/// Whether a touch on this part of the farm is meant for it, and allowed.
bool TouchCounts(const Node& target);
/// Whether a tap asks something of `target`. While the player arranges the farm or builds, it brings what he carries to
/// the finger instead.
bool TapIsFor(const Node& target);
/// Brings what the player moves or places to the finger. False if he does neither.
bool BringCarriedToTouch();

}  // namespace game
