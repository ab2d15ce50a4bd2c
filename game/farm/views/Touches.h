#pragma once

#include "engine/core/Math.h"
#include "game/Game.h"

namespace engine {
class Node;
}

namespace game {

class SceneObjectView;

/// Whether a touch on this part of the farm is meant for it, and allowed.
bool TouchCounts(const Node& target);
/// Whether a tap asks something of `target`. While the player arranges the farm or builds, it brings what he carries to
/// the finger instead.
bool TapIsFor(const Node& target);
/// Brings what the player moves or places to the finger. False if he does neither.
bool BringCarriedToTouch();
/// Whether an object of the farm stands between the player and that point of the ground, so that a finger there would
/// touch the object. `itself` doesn't count. The player always looks from the same side.
bool IsHidden(Vec3 point, const SceneObjectView* itself = nullptr);

}  // namespace game
