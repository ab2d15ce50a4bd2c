#pragma once

#include "game/farm/orbs/UIOrbSpeedupTimer.h"

namespace cfg {
struct Item;
}

namespace game {

class RewardIcons;

/// Hangs over an obstacle that is being cleared. `SetContent` gets the obstacle's view as a further target.
class UIOrbBlockerTimer : public UIOrbSpeedupTimer {
public:
    /// Shows what the work will bring. Null if it brings nothing.
    void SetReward(const cfg::Item* item);

private:
    std::vector<Ref<RewardIcons>> _rewardImages;

    BOOST_DESCRIBE_CLASS(UIOrbBlockerTimer, (UIOrbSpeedupTimer), (), (), (_rewardImages))
};

}  // namespace game
