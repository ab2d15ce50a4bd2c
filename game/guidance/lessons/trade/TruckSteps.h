#pragma once

#include "game/guidance/lessons/AbstractTutorialSequence.h"

namespace game {

class UIWindowSalesLoad;

/// The truck that every farm has.
constexpr int TaughtTruck = 0;

/// None unless it is on top.
UIWindowSalesLoad* LoadingRamp();
/// It is back with its reward.
bool IsTaughtTruckBack();

/// Waits for the truck's return, and has its rewards taken with one swipe.
void UnloadTruck(LessonScript& script, int bubble);

}  // namespace game
