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

/// An offer that the server makes for a limited time. The offers are made anew with each load: keep a copy, not a
/// pointer.
struct OfferData {
    int ExclusiveId = 0;
    int OfferId = 0;
    OfferType Type = OfferType::Default;
    bool Repeatable = false;
    DateTime EndTime;

    std::string ProductId;
    /// The product at the usual price, which is shown struck through.
    std::string OldOfferProductId;
    int SalePercents = 0;

    /// What the player gets: one pile for each thing, first items, then heroes, then buildings.
    std::vector<ItemPileState> Drops;
    std::optional<WorkerOfferStats> WorkerReward;

    /// The offer's pictures, as paths on the content server.
    std::string Image, Icon;
    bool IconHasText = true;
    std::string Prefab;
    std::string TitleLocalization, Description;

    /// The time until the offer ends. 0 when it is over.
    float SecondsLeft() const;
};

}  // namespace game
