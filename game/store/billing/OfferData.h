#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/player/state/StoreStates.h"

namespace game {

enum class OfferType { Default, Hero, Piggybank };

/// What has come of a tap on an offer's buy button.
enum class OfferResult {
    Bought,       ///< paid with the game's own money, and delivered
    SentToStore,  ///< the hub tells how the purchase ends
    Offline,      ///< the device has no network, so the store cannot be reached
    CannotPay,
    NotForSale,
};

/// An offer that the server makes for a time. Each load makes them all anew: keep a copy, not a pointer.
struct OfferData {
    int ExclusiveId = 0;
    int OfferId = 0;
    OfferType Type = OfferType::Default;
    bool Repeatable = false;
    DateTime EndTime;

    std::string ProductId;
    /// Its price is shown struck through.
    std::string OldOfferProductId;
    int SalePercents = 0;

    /// Items, then heroes, then buildings; one pile of each thing.
    std::vector<ItemPileState> Drops;
    std::optional<WorkerOfferStats> WorkerReward;

    /// Paths on the content server.
    std::string Image, Icon;
    bool IconHasText = true;
    std::string Prefab;
    std::string TitleLocalization, Description;

    /// Never below 0.
    float SecondsLeft() const;
};

}  // namespace game
