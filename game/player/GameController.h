#pragma once

#include "game/core/NotYet.h"

namespace game {

/// Leads the game from its loading to the player's first move.
class GameController {
public:
    static bool IsGameLoaded() {
        NotYet("core: has the game finished loading");
        return true;
    }
};

}  // namespace game
