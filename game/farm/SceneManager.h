#pragma once

#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"
#include "game/core/NotYet.h"

namespace game {

/// Keeps the objects of the farm, and the mode in which the player handles them.
class SceneManager : public BaseManager<SceneManager> {
public:
    using GameMode = game::GameMode;

    void Initialize(PlayerState& state) override;

    GameMode CurrentGameMode() const {
        NotYet("farm: is the player moving or placing something");
        return GameMode::Game;
    }
};

}  // namespace game
