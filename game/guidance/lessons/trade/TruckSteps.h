#pragma once

#include "game/guidance/lessons/AbstractTutorialSequence.h"

namespace game {

class UIWindowSalesLoad;

/// The number of the truck that every farm has.
constexpr int TaughtTruck = 0;

/// The window in which a truck is loaded. Null unless it is on top.
Ref<UIWindowSalesLoad> LoadingRamp();
/// Whether that truck is back with its reward.
bool IsTaughtTruckBack();

/// Waits for the truck's return, and has the player take its rewards with one swipe.
void UnloadTruck(LessonScript& script, int bubble);

}  // namespace game
