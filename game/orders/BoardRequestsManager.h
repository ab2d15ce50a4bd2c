#pragma once

#include "game/core/BaseManager.h"
#include "game/core/NotYet.h"

namespace game {

/// Keeps the orders on the board.
class BoardRequestsManager : public BaseManager<BoardRequestsManager> {
public:
    int GetCompletableRequestsCount() const {
        NotYet("orders: how many orders can be delivered");
        return 0;
    }
    void ShowRequestList() { NotYet("orders: open the order board"); }
};

}  // namespace game
