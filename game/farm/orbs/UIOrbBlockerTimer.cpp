#include "game/farm/orbs/UIOrbBlockerTimer.h"

#include "engine/scene/ComponentClass.h"
#include "game/farm/orbs/RewardIcons.h"

namespace game {

COMPONENT(UIOrbBlockerTimer)

void UIOrbBlockerTimer::SetReward(const cfg::Item* item) {
    for (RewardIcons* icons : _rewardImages)
        icons->Show(item ? std::vector{item} : std::vector<const cfg::Item*>());
}

}  // namespace game
