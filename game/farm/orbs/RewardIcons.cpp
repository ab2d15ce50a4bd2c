/*
 * Shows one icon for each item, or the substitute image when the list is empty.
 */
#include "game/farm/orbs/RewardIcons.h"

#include "engine/scene/ComponentClass.h"
#include "game/interface/ShowCopies.h"
#include "game/interface/controls/UIMultiIcon.h"

namespace game {

COMPONENT(RewardIcons)

void RewardIcons::Show(const std::vector<const cfg::Item*>& items) {
    _noRewardImage->SetActive(items.empty());
    // One icon per item is asked for, so the same index serves both lists below.
    const std::vector<UIMultiIcon*> icons = ShowCopies(*_rewardImagePrototype, *GetNode(), items.size());
    for (size_t index = 0; index < items.size(); ++index)
        icons[index]->SetContent(items[index], 1);
}

}  // namespace game
