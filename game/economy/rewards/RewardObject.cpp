/*
 * Splits a reward when it is built: each pile stays in the list to give, while the list to show is
 * derived from it once and doesn't follow later changes to ItemsRewards.
 */
#include "game/economy/rewards/RewardObject.h"

#include <algorithm>

#include "game/configuration/DB.h"
#include "game/configuration/GameDataExtensions.h"

namespace game {
namespace {

bool IsConfigured(const ItemPileState& pile) {
    switch (pile.Type) {
        case ItemPileType::Items: return pile.Item();
        case ItemPileType::Heroes: return DB::instance->GameData.HasHero(pile.ItemName);
        case ItemPileType::SceneObjects: return DB::instance->GameData.HasSceneObject(pile.ItemName);
    }
    // Reached only by a value outside the three cases, which then isn't shown.
    return false;
}

}  // namespace

RewardObject::RewardObject(std::vector<ItemPileState> piles, const std::vector<GameDataItemWrapper>& unlocked,
                           std::string conversation)
    : ItemsRewards(std::move(piles)), Conversation(std::move(conversation)) {
    // Reads the member, because `piles` has been moved from by now.
    for (const ItemPileState& pile : ItemsRewards) {
        if (IsConfigured(pile))
            CombinedRewards.push_back(GameDataItemWrapper::Of(pile));
    }
    CombinedRewards.insert(CombinedRewards.end(), unlocked.begin(), unlocked.end());
}

// Counts piles, not amounts: 500 of one currency and 20 of another give 2.
int RewardObject::CurrencyCount() const {
    return static_cast<int>(std::ranges::count_if(ItemsRewards, [](const ItemPileState& pile) {
        return pile.Type == ItemPileType::Items && IsCurrency(pile.Item());
    }));
}

}  // namespace game
