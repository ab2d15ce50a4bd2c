#pragma once

#include "game/core/BaseManager.h"
#include "game/core/NotYet.h"

namespace game {

/// Keeps the heroes and the other characters of the farm.
class CharacterManager : public BaseManager<CharacterManager> {
public:
    void Initialize(PlayerState& state) override;

    bool ShowHeroInProgress() const {
        NotYet("people: is a new hero being presented");
        return false;
    }
};

}  // namespace game
