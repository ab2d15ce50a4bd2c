#include "game/player/FarmFigures.h"

#include "game/configuration/DB.h"
#include "game/configuration/documents/Items.h"
#include "game/player/GameController.h"
#include "game/player/PlayerState.h"

namespace game {

FarmFigures::FarmFigures(const PlayerState& farm)
    : Level(farm.LevelManagerState.Level),
      Experience(farm.LevelManagerState.Experience),
      Coins(farm.InventoryState.Count(DB::CurrencySettings().SoftCurrencyItem->Id)),
      Gems(farm.InventoryState.Count(DB::CurrencySettings().HardCurrencyItem->Id)) {}

const PlayerState* PlayedFarm() {
    NotYet("player: the farm that is being played");
    return nullptr;
}

}  // namespace game
