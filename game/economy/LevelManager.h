#pragma once

#include "game/core/BaseManager.h"
#include "game/core/NotYet.h"

namespace game {

/// Turns experience into levels.
class LevelManager : public BaseManager<LevelManager> {
public:
    void Initialize(PlayerState& state) override;

    bool LevelingInProgress() const {
        NotYet("economy: is the player rising a level");
        return false;
    }
};

}  // namespace game
