#pragma once

#include <string>

namespace game {

/// What testers switch through scripts and developer keys. It lasts until the program ends, and is never saved.
struct CheatManager {
    static constexpr float TestShopTime = 10;
    /// The wait for the shop's next request lasts only `TestShopTime`.
    static inline bool ShopTimeDecreased = false;
    /// The developer key "Free the clock" works.
    static inline bool DisableTimeLock = false;

    // Scripts set these four, but nothing in the game goes by them at present.
    static inline float ResourcesLoadDelay = 0;
    static inline std::string ForceHintName;
    static inline bool LightModeOn = false;
    static inline bool AdAvailable = true;
};

}  // namespace game
