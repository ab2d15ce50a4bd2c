#pragma once

#include "game/core/EventPayloads.h"
#include "game/production/ProductionResult.h"

// What the windows of all production buildings say and sell alike.

namespace game {

/// Tells the player why nothing was done, if that is worth a word. True for any refusal, so that the caller can stop:
///
///     if (ShowRefusal(collected.Result))
///         return;
bool ShowRefusal(ProductionResult result);

// Each of these opens the popup that sells one more place, cell or animal, if there is one for sale. The building's
// events tell when it has been bought.
void OfferQueueSlot(FarmFactory& factory);
void OfferCell(FarmField& field, UIWindowBase* parent);
void OfferAnimal(FarmPasture& pasture, UIWindowBase* parent);

}  // namespace game
