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

/// Draws a request of one to six boxes, with at least one reward, by the policy of the player's level, or of the
/// highest level below it that yields one. Null for a farm that makes nothing that trucks take.
Own<RequestState> GenerateNewTruckRequest();
/// Makes one of the fixed requests with which the trucks begin.
Own<RequestState> GenerateNewTruckRequest(const cfg::TruckStartRequest& request);

/// The farm has a building that makes the good.
bool IsReachable(const cfg::TruckRequestData& requestData);

}  // namespace RequestManager
}  // namespace game
