/*
 * Draws rewards at random, by the weights in the configuration. The three rolls share
 * `WeightedRoll` and differ in where the weight comes from and in what an empty draw means: none
 * for drops and taxes, an error for reward pools. Only the tax roll adjusts its list and weights
 * before it draws.
 */
#include "game/orders/Drops.h"

#include "engine/core/Errors.h"
#include "game/configuration/DB.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Levels.h"
#include "game/configuration/documents/Store.h"
#include "game/core/utils/WeightedRollUtils.h"
#include "game/economy/InventoryManager.h"

namespace game {

std::optional<ItemPileState> DropManager::Roll(const std::vector<cfg::DropPile>& drops) {
    if (const auto drawn = WeightedRollUtils::WeightedRoll(drops, &cfg::DropPile::Rate))
        return ItemPileState{drawn->Item.Id, drawn->Count};
    return std::nullopt;
}

ItemPileState PoolRollHelper::Roll(const std::vector<cfg::RewardPoolItem>& rollPool) {
    if (const auto drawn = WeightedRollUtils::WeightedRoll(rollPool, &cfg::RewardPoolItem::DropWeight))
        return ItemPileState::Create(*drawn->Item);
    throw ContentError("Couldn't get item from roll");
}

std::optional<cfg::DropPile> TaxRollGenerator::Roll(int pumpAmount, bool currencyOnly) {
    const cfg::TaxPoolSettings& taxes = DB::TaxPoolSettings();
    // A copy, because the filter below must not remove drops from the shared configuration.
    std::vector<cfg::DropPile> drops = taxes.Drops;
    if (currencyOnly) {
        std::erase_if(drops, [](const cfg::DropPile& drop) { return !IsCurrency(drop.Item); });
        // With no currency among the drops, 25 of the soft currency become the only choice.
        if (drops.empty())
            drops.push_back({.Item = &InventoryManager::SoftCurrency(), .Count = 25, .Rate = 1});
    }

    // With an increment of 0.5 and a limit of 2, three steps add 1.5 and ten add 2. The sum is
    // added to the rate, so a marked drop of rate 1 then weighs 2.5 or 3, while unmarked ones keep
    // their weight.
    const float pump = std::min(taxes.ChancePumpIncrement * pumpAmount, taxes.MaxDropPump);
    const auto weightOf = [&](const cfg::DropPile& drop) { return drop.Rate + (drop.ChancePump ? pump : 0); };
    const auto drawn = WeightedRollUtils::WeightedRoll(drops, weightOf);
    return drawn ? std::optional(*drawn) : std::nullopt;
}

}  // namespace game
