#pragma once

#include <vector>

#include "game/core/BaseManager.h"

namespace game {

/// The few that work while the game is still loading.
std::vector<IManager*> CreateManagersOnGameStart();
/// All of them, in the order in which every pass goes through them. Those that exist already are kept.
std::vector<IManager*> CreateManagers();

}  // namespace game
