/*
 * Passes the piles of a reward on to the tooltip's reward views, and sets the terms of the title
 * and description in the variant that has them.
 */
#include "game/economy/items/UITooltipReward.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/documents/Items.h"
#include "game/economy/items/RewardInfo.h"
#include "game/player/ItemPileState.h"

namespace game {

COMPONENT(UITooltipReward)
COMPONENT(UITooltipRewardCleanEvent)

void UITooltipReward::SetContent(const std::vector<ItemPileState>& reward, std::string_view prefix) {
    RewardInfo::Fill(_rewardViews, reward, prefix);
}

void UITooltipReward::SetContent(const std::vector<cfg::ItemPile>& reward, std::string_view prefix) {
    // Configured piles become player piles first, so that both overloads end in the same fill.
    std::vector<ItemPileState> piles;
    for (const cfg::ItemPile& pile : reward)
        piles.push_back(ItemPileState::Create(pile));
    SetContent(piles, prefix);
}

void UITooltipRewardCleanEvent::SetLocales(std::string_view title, std::string_view description) {
    _title->SetTerm(title);
    _description->SetTerm(description);
}

}  // namespace game
