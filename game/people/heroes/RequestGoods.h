#pragma once

#include <vector>

#include "game/configuration/Catalogue.h"
#include "game/player/ItemPileState.h"

/// The dice for what a request to the heroes asks, how long it takes and what it pays.
namespace game::RequestGoods {

/// Draws how long a request takes, in seconds: whole minutes, unless the order fixes it.
float GenerateRequestTime(const cfg::HeroTaskOrder& order);

/// Draws goods of the generator's group that the farm can make. They stay within its budget, as far as the cheapest of
/// them allow. Empty where there are too few kinds.
std::vector<ItemPileState> GenerateRequestItems(const cfg::OrderGenerator& generator);

/// The reward for these goods, which is higher for a longer task. Throws for goods that are not meant for the heroes.
std::vector<ItemPileState> GenerateRewardItems(const std::vector<ItemPileState>& goods, float seconds);

}  // namespace game::RequestGoods
