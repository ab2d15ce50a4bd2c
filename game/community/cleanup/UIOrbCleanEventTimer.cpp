#include "game/community/cleanup/UIOrbCleanEventTimer.h"

#include "engine/scene/ComponentClass.h"
#include "game/economy/items/RewardInfo.h"
#include "game/interface/controls/UIMultiIcon.h"
#include "game/player/ItemPileState.h"

namespace game {

COMPONENT(UIOrbCleanEventTimer)

void UIOrbCleanEventTimer::SetReward(const std::vector<ItemPileState>& rewards) {
    if (!rewards.empty())
        _rewardImage->SetContent(rewards.front().Item(), 1);
    RewardInfo::Fill(_rewardViews, rewards, "x");
}

}  // namespace game
