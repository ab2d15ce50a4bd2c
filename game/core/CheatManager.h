#pragma once

#include <string>

namespace game {

/// What testers switch through scripts and developer keys. The switches last until the program ends, and are never
/// saved.
struct CheatManager {
    /// The seconds that the shop's request takes while `ShopTimeDecreased` is on.
    static constexpr float TestShopTime = 10;
    static inline bool ShopTimeDecreased = false;
    /// Lets the developer key "Free the clock" work.
    static inline bool DisableTimeLock = false;

    // Scripts set these four, but nothing in the game goes by them at present.
    static inline float ResourcesLoadDelay = 0;
    static inline std::string ForceHintName;
    static inline bool LightModeOn = false;
    static inline bool AdAvailable = true;
};

}  // namespace game
