#pragma once

#include "game/core/BaseManager.h"
#include "game/core/NotYet.h"

namespace game {

/// Keeps the contests in which players are ranked.
class LeaderboardManager : public BaseManager<LeaderboardManager> {
public:
    bool Initialized() const {
        NotYet("community: has the server told the leaderboards");
        return true;
    }
    bool Activated() const {
        NotYet("community: has the player ever joined a leaderboard");
        return false;
    }
    bool OrdersLeaderboardInProgress() const {
        NotYet("community: does a leaderboard of orders run");
        return false;
    }
};

}  // namespace game
