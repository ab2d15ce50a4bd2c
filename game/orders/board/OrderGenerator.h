#pragma once

#include <vector>

#include "engine/core/Object.h"
#include "game/Game.h"

namespace cfg {
struct Order;
}

namespace game {

struct RequestManagerState;
struct RequestState;

/// Decides what an order asks for and what it pays. It changes nothing on the board.
///
/// A generated order aims at a share of the level's experience. It draws a few different goods, preferring those that
/// the `board` doesn't ask for yet, and takes more of them until it has its worth or would take too long to make.
namespace OrderGenerator {

/// Draws one of these patterns by its weight. Null if none of them has any.
const cfg::Order* GetRandomOrder(const std::vector<const cfg::Order*>& orders);

/// Makes an order after the pattern. Null if the pattern has no content, or the farm makes nothing to ask for.
Own<RequestState> Create(const cfg::Order& pattern, const RequestManagerState& board);
/// Makes an order of the usual size without a limit of time, for statistics.
Own<RequestState> GenerateDebug(const RequestManagerState& board);

/// Each order but one for a video is some neighbour's. Draws the neighbour for an order that has none, or whose
/// neighbour the game no longer knows, and what is seen behind the portrait.
void FindRequester(RequestState& order);

}  // namespace OrderGenerator
}  // namespace game
