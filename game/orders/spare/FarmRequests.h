#pragma once

// Requests that are paid in coins. The game makes none at present: the order board has a generator of its own.

#include <string>
#include <vector>

#include "engine/core/Object.h"
#include "game/Game.h"

namespace cfg {
struct DropPile;
struct RequestPrice;
struct RequestRecipe;
}  // namespace cfg

namespace game {

struct RequestState;

namespace RequestManager {

/// Makes a request for the player's level and the next type in the queue, if possible of goods that the board doesn't
/// ask for. Null if the level has no budget for that type.
Own<RequestState> GenerateNewFarmRequest();
/// Picks at most `maxUniqueCount` of the recipes, and spends the budget on the dearest of them first.
Own<RequestState> CreateRequest(const cfg::RequestPrice& type, const std::vector<cfg::RequestRecipe>& recipes,
                                const std::vector<cfg::DropPile>& drop, int maxUniqueCount,
                                const std::vector<std::string>& itemsToLeaveOut);

}  // namespace RequestManager
}  // namespace game
