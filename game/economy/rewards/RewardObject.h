#pragma once

#include <string>
#include <vector>

#include "game/economy/items/GameDataItemWrapper.h"
#include "game/player/ItemPileState.h"

namespace game {

/// A bundle of items, heroes and buildings: what is given, and what a window shows of it.
struct RewardObject {
    /// An entry for each pile that the configuration knows, then the extra ones.
    std::vector<GameDataItemWrapper> CombinedRewards;
    std::vector<ItemPileState> ItemsRewards;
    /// Plays after it was given; may be empty.
    std::string Conversation;

    RewardObject() = default;
    /// `unlocked` are only shown.
    explicit RewardObject(std::vector<ItemPileState> piles, const std::vector<GameDataItemWrapper>& unlocked = {},
                          std::string conversation = "");

    int CurrencyCount() const;
    bool HasCurrency() const { return CurrencyCount() > 0; }
    bool HasItems() const { return !CombinedRewards.empty(); }
};

}  // namespace game
