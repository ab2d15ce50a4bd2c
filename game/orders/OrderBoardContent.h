#pragma once

#include <algorithm>
#include <optional>
#include <string>
#include <vector>

#include "game/interface/ItemAmount.h"

namespace game {

/// The neighbour who asks.
struct RequesterContent {
    std::string Portrait, NameTerm, BarkTerm;
};

struct OrderContent {
    RequesterContent Requester;
    std::vector<ItemAmount> RequestItems;
    /// Coins first, then experience, then whatever else.
    std::vector<ItemAmount> RewardItems;
    bool CanDecline = true;

    bool IsEnough() const { return std::ranges::none_of(RequestItems, &ItemAmount::IsShort); }
};

/// A place on the board: it holds an order, or waits for the next.
struct OrderSlotContent {
    std::optional<OrderContent> Request;
    float SecondsUntilNext = 0;
    int SpeedupPrice = 0;
};

/// What the order board shows.
struct OrderBoardContent {
    std::vector<OrderSlotContent> Slots;
    /// Orders delivered, and how many earn the next gift.
    int ProgressScore = 0, ProgressTarget = 0;
};

}  // namespace game
