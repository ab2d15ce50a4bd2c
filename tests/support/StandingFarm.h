#pragma once

#include <functional>

#include "game/farm/SceneManager.h"
#include "game/player/save/SaveFormat.h"
#include "tests/support/FarmObjects.h"
#include "tests/support/TestFarm.h"

namespace tests {

/// Corners of ground that the start layout leaves free: 4 by 12 tiles on the farm, and 5 by 6 in the town.
constexpr Point FreeFarmTile{222, 196}, FreeTownTile{233, 199};

const cfg::SceneObject& Document(std::string_view sceneObjectId);

/// A new game's `TestFarm` with its objects and its one worker standing, as models without views.
class StandingFarm {
public:
    explicit StandingFarm(int level = 1);

    TestFarm* operator->() { return &*_farm; }
    static SceneManager& Scene() { return *SceneManager::instance; }

    int Holds(const std::string& itemId);
    /// Makes the player hold exactly so many of an item.
    void Give(const std::string& itemId, int count);

    /// Saves, closes and opens the game at the same time of day. `edit` may change the save in between.
    void Reopen(const std::function<void(PlayerState& saved)>& edit = {});

private:
    std::optional<TestFarm> _farm;
};

}  // namespace tests
