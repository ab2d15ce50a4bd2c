#pragma once

#include <vector>

#include "game/core/BaseManager.h"

namespace game {

/// Creates the few managers that work while the game is still loading.
std::vector<IManager*> CreateManagersOnGameStart();
/// Creates all managers but those that exist already. Every pass over the managers goes in the order of this list.
std::vector<IManager*> CreateManagers();

}  // namespace game
