#include "game/community/leaderboards/LeaderboardControllerOrders.h"

#include "game/configuration/documents/Leaderboards.h"
#include "game/core/EventAggregator.h"
#include "game/orders/board/BoardRequestsManager.h"

namespace game {

void LeaderboardControllerOrders::Init(const std::string& /*lbId*/, const std::string& /*subtype*/,
                                       Callback<int> onGetPoints, Callback<> onInitComplete) {
    BoardRequestsManager::instance->ConvertRequestsToLeaderboard();
    _onGetPoints = std::move(onGetPoints);
    EventAggregator::instance->OnRequestCompleted.Add(this, [this](RequestState* order) {
        if (const cfg::LeaderboardRequestSettings* grade = BoardRequestsManager::RequestHasLeaderboardScore(*order))
            _onGetPoints(grade->LeaderboardScore);
    });
    onInitComplete();
}

}  // namespace game
