#pragma once

#include "engine/core/Object.h"
#include "game/Game.h"

namespace cfg {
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

}  // namespace RequestManager
}  // namespace game
