#pragma once

#include <string>
#include <vector>

#include "game/economy/items/GameDataItemWrapper.h"
#include "game/player/ItemPileState.h"

namespace game {

/// A bundle of items, heroes and buildings: what is given, and what a window shows of it.
struct RewardObject {
    /// What a window shows: an entry for each pile that the configuration knows, then what the reward unlocks.
    std::vector<GameDataItemWrapper> CombinedRewards;
    std::vector<ItemPileState> ItemsRewards;
    /// The conversation that plays after the reward was given. Empty for none.
    std::string Conversation;

    RewardObject() = default;
    /// `unlocked` is what becomes available. A window shows it with the reward, but it isn't given.
    explicit RewardObject(std::vector<ItemPileState> piles, const std::vector<GameDataItemWrapper>& unlocked = {},
                          std::string conversation = "");

    int CurrencyCount() const;
    bool HasItems() const { return !CombinedRewards.empty(); }

    // Nothing calls this at present.

    bool HasCurrency() const { return CurrencyCount() > 0; }
};

}  // namespace game
