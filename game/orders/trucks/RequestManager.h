#pragma once

#include <string>
#include <vector>

#include "engine/core/Object.h"
#include "game/Game.h"

namespace cfg {
struct DropPile;
struct RequestPrice;
struct RequestRecipe;
struct TruckRequestData;
struct TruckStartRequest;
}  // namespace cfg

namespace game {

struct RequestState;

/// Makes up what the trucks ask for. A level's policy gives a budget, which is spent on the experience that goods are
/// worth: one box for each good, and for each box one draw of what the truck brings back.
namespace RequestManager {

/// By the policy of the player's level, or of the highest below it that yields one: one to six boxes, and at least one
/// reward. None for a farm that makes nothing that trucks take.
Own<RequestState> GenerateNewTruckRequest();
Own<RequestState> GenerateNewTruckRequest(const cfg::TruckStartRequest& request);

/// The farm has a building that makes the good.
bool IsReachable(const cfg::TruckRequestData& requestData);

// Requests that are paid in coins. The game makes none: the board has its own generator.

/// For the player's level and the queue's next type, if possible of goods that the board doesn't ask for. None where
/// the level has no budget for that type.
Own<RequestState> GenerateNewFarmRequest();
/// Picks so many of the recipes, and spends the budget on the dearest of them first.
Own<RequestState> CreateRequest(const cfg::RequestPrice& type, const std::vector<cfg::RequestRecipe>& recipes,
                                const std::vector<cfg::DropPile>& drop, int maxUniqueCount,
                                const std::vector<std::string>& itemsToLeaveOut);

}  // namespace RequestManager
}  // namespace game
