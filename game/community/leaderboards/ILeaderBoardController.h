#pragma once

#include <string>
#include <string_view>

#include "engine/core/Callback.h"
#include "engine/core/Object.h"
#include "game/Game.h"

namespace game {

/// The ways to score.
struct LeaderBoardTypes {
    static constexpr std::string_view OrderBoard = "OrderBoard", Clean = "Clean";
};

/// Watches the farm for what scores on one type of board.
class ILeaderBoardController : public Object {
public:
    /// `onGetPoints` is for each deed that scores, once its points are in the inventory. The board is in progress from
    /// `onInitComplete` on.
    virtual void Init(const std::string& lbId, const std::string& subtype, Callback<int> onGetPoints,
                      Callback<> onInitComplete) = 0;
    /// The board is over.
    virtual void TearDown() = 0;
};

}  // namespace game
