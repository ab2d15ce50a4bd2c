/*
 * Shows rewards as a count with an optional icon; Fill() spreads a list of them over a fixed row
 * of views.
 */
#include "game/economy/items/RewardInfo.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/DB.h"
#include "game/core/texts/GroupDigits.h"
#include "game/interface/controls/UIMultiIcon.h"
#include "game/player/ItemPileState.h"

namespace game {

COMPONENT(RewardInfo)

void RewardInfo::SetContent(int quantity, std::string_view itemId, std::string_view prefix) {
    SetVisibility(quantity > 0);
    _count->SetText(std::string(prefix) + GroupDigits(quantity));
    if (!_icon)
        return;
    // Cleared for an unknown id, so that a reused view doesn't keep its last picture.
    if (const cfg::Item* item = DB::instance->GameData.FindItem(itemId))
        _icon->SetContent(item, 1);
    else
        _icon->Clear();
}

void RewardInfo::Fill(const std::vector<Ref<RewardInfo>>& views, const std::vector<ItemPileState>& reward,
                      std::string_view prefix) {
    // Three piles in five views hide the last two; piles beyond the last view aren't shown.
    for (size_t index = 0; index < views.size(); ++index) {
        if (index < reward.size())
            views[index]->SetContent(reward[index].Count, reward[index].ItemName, prefix);
        else
            views[index]->SetVisibility(false);
    }
}

}  // namespace game
