#pragma once

#include <string>

namespace game {

/// Switches that testers set through scripts. They last until the program ends, and are never saved.
struct CheatManager {
    /// Seconds.
    static constexpr float TestShopTime = 10;

    /// A request in the building shop takes `TestShopTime`.
    static inline bool ShopTimeDecreased = false;
    static inline float ResourcesLoadDelay = 0;
    static inline std::string ForceHintName;
    static inline bool LightModeOn = false;
    static inline bool AdAvailable = true;
    static inline bool DisableTimeLock = false;
};

}  // namespace game
