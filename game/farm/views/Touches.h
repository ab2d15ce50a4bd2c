#pragma once

#include "game/Game.h"

namespace engine {
class Node;
}

namespace game {

/// The player is dragging or pinching the view of the farm.
bool IsMovingTheCamera();
/// Whether a touch on this part of the farm is meant for it, and allowed.
bool TouchCounts(const Node& target);
/// What the player moves or places comes to the finger. False where there is no such thing.
bool BringCarriedToTouch();

}  // namespace game
