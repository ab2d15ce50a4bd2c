#pragma once

#include <vector>

#include "game/player/ItemPileState.h"

namespace game {

/// How a building answers the player. Anything but `Done` is a refusal, and has changed nothing.
BOOST_DEFINE_ENUM_CLASS(ProductionResult, Done,
                        NotMadeHere,   // neither the building nor its worker knows the recipe
                        LevelTooLow,   // for the recipe
                        NoWorker,      //
                        QueueFull,     //
                        CellNotFree,   // locked, or sown already
                        MissingItems,  // of the recipe's ingredients
                        NothingReady,  // to be collected
                        StorageFull,   //
                        NotRunning,    // so there is no time to skip
                        SoldOut,       // no further place, cell, animal or upgrade
                        CannotPay,     //
                        AlreadyTold);  // refused as a moment ago: a sweep doesn't complain at every step

/// An amount that is being collected from a production building.
struct ProductionPileState : ItemPileState {
    /// Marks a worker's extra drop, which shines on its flight to the counter.
    bool FromUnique = false;
};

/// The answer of every operation that brings products into the storage.
struct Collected {
    ProductionResult Result = ProductionResult::Done;
    /// What has gone into the storage: the product first, then experience and extras. The views let it fly there.
    std::vector<ProductionPileState> Piles;

    explicit operator bool() const { return Result == ProductionResult::Done; }
};

}  // namespace game
