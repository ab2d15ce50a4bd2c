// Spare: nothing in the game is on sale for a time.
#pragma once

#include "engine/ui/text/Text.h"
#include "game/interface/orbs/OrbKinds.h"

namespace game {

class TimerState;

/// The time that is left over a building, at any zoom.
class UIOrbSaleTimer : public UIOrbAbstractForBuilding {
public:
    /// The timer may be none, and must outlive the orb.
    void SetContent(const TimerState* timer) { _timer = timer; }
    void UpdateByFrameTick(float deltaTime) override;

private:
    Ref<Text> _timerText;
    const TimerState* _timer = nullptr;

    BOOST_DESCRIBE_CLASS(UIOrbSaleTimer, (UIOrbAbstractForBuilding), (), (), (_timerText))
};

}  // namespace game
