#pragma once

#include "game/core/BaseManager.h"
#include "game/core/NotYet.h"

namespace game {

/// Runs the weekly fair.
class FairManager : public BaseManager<FairManager> {
public:
    void Initialize(PlayerState& state) override;

    bool IsPlaying() const {
        NotYet("fair: is a mini-game being played");
        return false;
    }
    bool IsFairUnlocked() const {
        NotYet("fair: is it switched on, and its ground unlocked");
        return false;
    }
    void RefreshServerTime() { NotYet("fair: ask for the server's time"); }
    void OpenSchedule() { NotYet("fair: open the schedule"); }
};

}  // namespace game
