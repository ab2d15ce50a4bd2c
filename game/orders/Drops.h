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
/// Draws one drop by its rate. None if nothing has a rate.
std::optional<ItemPileState> Roll(const std::vector<cfg::DropPile>& drops);
}  // namespace DropManager

namespace PoolRollHelper {
/// Draws one item by its weight. Throws a ContentError if nothing has a weight.
ItemPileState Roll(const std::vector<cfg::RewardPoolItem>& rollPool);
}  // namespace PoolRollHelper

namespace TaxRollGenerator {
/// Draws what a tax pays. Each step of `pumpAmount` makes the marked drops likelier, up to a limit.
std::optional<cfg::DropPile> Roll(int pumpAmount, bool currencyOnly);
}  // namespace TaxRollGenerator

}  // namespace game
