#pragma once

#include "game/farm/orbs/UIOrbSpeedupTimer.h"

namespace cfg {
struct Item;
}

namespace game {

class RewardIcons;

/// Over an obstacle that is being cleared. `SetContent` gets the obstacle's view as a further target.
class UIOrbBlockerTimer : public UIOrbSpeedupTimer {
public:
    /// May be none.
    void SetReward(const cfg::Item* item);

private:
    std::vector<Ref<RewardIcons>> _rewardImages;

    BOOST_DESCRIBE_CLASS(UIOrbBlockerTimer, (UIOrbSpeedupTimer), (), (), (_rewardImages))
};

}  // namespace game
