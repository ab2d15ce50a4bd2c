#pragma once

#include "game/core/BaseManager.h"
#include "game/core/NotYet.h"

namespace game {

/// Runs the tutorials.
class TutorialManager : public BaseManager<TutorialManager> {
public:
    void Initialize(PlayerState& state) override;

    bool IsActiveAny() const {
        NotYet("tutorials: is one running");
        return false;
    }
};

}  // namespace game
