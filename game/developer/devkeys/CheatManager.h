#pragma once

#include <string>

#include "game/farm/shop/ShopManager.h"

namespace game {

/// Switches that testers set through scripts. They last until the program ends, and are never saved.
struct CheatManager {
    static inline bool& ShopTimeDecreased = ShopManager::ShopTimeDecreased;
    static inline float ResourcesLoadDelay = 0;
    static inline std::string ForceHintName;
    static inline bool LightModeOn = false;
    static inline bool AdAvailable = true;
    static inline bool DisableTimeLock = false;
};

}  // namespace game
