/*
 * Reads a farm's progress and currency out of its state, and finds the farm in play.
 */
#include "game/player/FarmFigures.h"

#include "game/configuration/DB.h"
#include "game/configuration/documents/Items.h"
#include "game/player/GameController.h"
#include "game/player/PlayerState.h"

namespace game {

// The currency settings name the items to count, so the configuration must be loaded.
FarmFigures::FarmFigures(const PlayerState& farm)
    : Level(farm.LevelManagerState.Level),
      Experience(farm.LevelManagerState.Experience),
      Coins(farm.InventoryState.Count(DB::CurrencySettings().SoftCurrencyItem->Id)),
      Gems(farm.InventoryState.Count(DB::CurrencySettings().HardCurrencyItem->Id)) {}

// Null also while no controller exists.
const PlayerState* PlayedFarm() {
    return GameController::Instance ? GameController::Instance->PlayerState.get() : nullptr;
}

}  // namespace game
