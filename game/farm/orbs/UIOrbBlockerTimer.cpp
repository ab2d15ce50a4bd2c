#include "game/farm/orbs/UIOrbBlockerTimer.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "game/configuration/AssetPaths.h"
#include "game/farm/orbs/RewardIcons.h"

namespace game {

COMPONENT(UIOrbBlockerTimer)

void UIOrbBlockerTimer::SetReward(const cfg::Item* item) {
    for (RewardIcons* icons : _rewardImages)
        icons->Show(item ? std::vector{item} : std::vector<const cfg::Item*>());
}

void UIOrbBlockerTimer::SetTool(const cfg::Item& item) {
    _toolIcon->SetPicture(GetIconPath(item));
}

}  // namespace game
