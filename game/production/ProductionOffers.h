#pragma once

#include "game/core/EventPayloads.h"
#include "game/production/ProductionResult.h"

// What the windows of all production buildings say and sell alike.

namespace game {

/// Lets the reason rise from the pointer, if it is one that the player should hear. True for any refusal:
///
///     if (ShowRefusal(collected.Result))
///         return;
bool ShowRefusal(ProductionResult result);

// Each opens the popup that sells one more, unless there is none. The building's events tell when it is bought.

void OfferQueueSlot(FarmFactory& factory);
void OfferCell(FarmField& field, UIWindowBase* parent);
void OfferAnimal(FarmPasture& pasture, UIWindowBase* parent);

}  // namespace game
