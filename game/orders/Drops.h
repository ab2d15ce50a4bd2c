#pragma once

#include <optional>
#include <vector>

#include "game/configuration/documents/Levels.h"
#include "game/player/ItemPileState.h"

namespace cfg {
struct RewardPoolItem;
}  // namespace cfg

// Draws by weight from the configured pools. Giving what was drawn is up to the caller.
namespace game {

namespace DropManager {
/// None where nothing has a rate.
std::optional<ItemPileState> Roll(const std::vector<cfg::DropPile>& drops);
}  // namespace DropManager

namespace PoolRollHelper {
/// Throws a ContentError where nothing has a weight.
ItemPileState Roll(const std::vector<cfg::RewardPoolItem>& rollPool);
}  // namespace PoolRollHelper

namespace TaxRollGenerator {
/// Each step of `pumpAmount` makes the marked drops likelier, up to a limit.
std::optional<cfg::DropPile> Roll(int pumpAmount, bool currencyOnly);
}  // namespace TaxRollGenerator

}  // namespace game
