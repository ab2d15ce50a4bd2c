#pragma once

#include "game/farm/orbs/UIOrbSpeedupTimer.h"

namespace game {

class RewardInfo;
class UIMultiIcon;
struct ItemPileState;

/// The orb over a neglected thing of the clean-up week: it shows the time that the hero still needs, and then the
/// reward.
class UIOrbCleanEventTimer : public UIOrbSpeedupTimer {
public:
    void SetReward(const std::vector<ItemPileState>& rewards);

private:
    Ref<UIMultiIcon> _rewardImage;
    std::vector<Ref<RewardInfo>> _rewardViews;

    BOOST_DESCRIBE_CLASS(UIOrbCleanEventTimer, (UIOrbSpeedupTimer), (), (), (_rewardImage, _rewardViews))
};

}  // namespace game
