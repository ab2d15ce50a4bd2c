#pragma once

#include "game/core/BaseManager.h"
#include "game/core/NotYet.h"

namespace game {

/// Keeps the heroes and the other characters of the farm.
class CharacterManager : public BaseManager<CharacterManager> {
public:
    void Initialize(PlayerState& state) override;

    /// For the loader: how many characters the farm has, and how many of them stand on it by now.
    int CountToLoad() const {
        NotYet("people: how many characters are to be loaded");
        return 0;
    }
    int SpawnedCount() const {
        NotYet("people: how many characters have been loaded");
        return 0;
    }
    void LoadTasks() { NotYet("people: let the characters go on with their tasks"); }

    bool ShowHeroInProgress() const {
        NotYet("people: is a new hero being presented");
        return false;
    }
};

}  // namespace game
