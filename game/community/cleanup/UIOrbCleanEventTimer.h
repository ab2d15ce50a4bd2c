#pragma once

#include "game/farm/orbs/UIOrbSpeedupTimer.h"

namespace game {

class RewardInfo;
class UIMultiIcon;
struct ItemPileState;

/// Over litter of the clean-up event that is being cleared away. `SetContent` gets the litter as a further target.
class UIOrbCleanEventTimer : public UIOrbSpeedupTimer {
public:
    void SetReward(const std::vector<ItemPileState>& rewards);

private:
    Ref<UIMultiIcon> _rewardImage;
    std::vector<Ref<RewardInfo>> _rewardViews;

    BOOST_DESCRIBE_CLASS(UIOrbCleanEventTimer, (UIOrbSpeedupTimer), (), (), (_rewardImage, _rewardViews))
};

}  // namespace game
