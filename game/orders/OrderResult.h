#pragma once

#include <vector>

#include "game/player/ItemPileState.h"

namespace game {

/// How the order board and the trucks answer the player. Anything but `Done` is a refusal, and has changed nothing.
BOOST_DEFINE_ENUM_CLASS(OrderResult, Done,
                        NothingThere,  // the slot has no order, or the box nothing to be put in or taken out
                        MustStay,      // the player cannot remove this order
                        MissingItems,  // the storage lacks what the order or the box asks for
                        StorageFull,   // the storage has no room for the reward
                        NoVideo,       // there is no video to be shown now
                        NotWaiting,    // there is no time to skip
                        SoldOut,       // the player has this truck already
                        CannotPay);    // the player has too few coins or gems

/// The answer of whatever pays the player.
struct OrderReward {
    OrderResult Result = OrderResult::Done;
    /// The player has these already, and their counters wait for a flight.
    std::vector<ItemPileState> Piles;
    /// Points for a contest, of which the same holds.
    std::vector<ItemPileState> Score;

    explicit operator bool() const { return Result == OrderResult::Done; }
};

}  // namespace game
