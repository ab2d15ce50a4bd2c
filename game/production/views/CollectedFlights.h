#pragma once

#include "engine/core/Math.h"
#include "game/production/ProductionResult.h"

namespace game {

/// Lets what was collected fly to its counters, with one sound. `start` is a point of the farm, or with `fromCanvas` a
/// `Node::Position` of the interface.
void FlyToStorage(const Collected& collected, Vec3 start, bool fromCanvas);

}  // namespace game
