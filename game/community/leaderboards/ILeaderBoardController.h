#pragma once

#include <string>
#include <string_view>

#include "engine/core/Callback.h"
#include "engine/core/Object.h"
#include "game/Game.h"

namespace game {

/// The types of board that the game knows, by what scores on them.
struct LeaderBoardTypes {
    static constexpr std::string_view OrderBoard = "OrderBoard", Clean = "Clean";
};

/// Watches the farm for what scores on one type of board.
class ILeaderBoardController : public Object {
public:
    /// Begins to watch. `onGetPoints` is called for each deed that scores, once its points are in the inventory. The
    /// board is in progress from the call of `onInitComplete` on.
    virtual void Init(const std::string& lbId, const std::string& subtype, Callback<int> onGetPoints,
                      Callback<> onInitComplete) = 0;
    /// Ends the watching, because the board is over.
    virtual void TearDown() = 0;
};

}  // namespace game
