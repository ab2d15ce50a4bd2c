#pragma once

#include "game/community/leaderboards/ILeaderBoardController.h"

namespace game {

/// Scores for each contest order that the player fills at the order board.
class LeaderboardControllerOrders : public ILeaderBoardController {
public:
    void Init(const std::string& lbId, const std::string& subtype, Callback<int> onGetPoints,
              Callback<> onInitComplete) override;
    void TearDown() override { _onGetPoints = {}; }

private:
    Callback<int> _onGetPoints;
};

}  // namespace game
