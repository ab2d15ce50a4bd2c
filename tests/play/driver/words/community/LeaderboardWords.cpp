// Leaderboards, of which scenarios have none until they ask.

#include "game/community/LeaderboardManager.h"
#include "game/community/leaderboards/UIWindowLeaderboard.h"
#include "game/interface/UIManager.h"
#include "game/orders/board/BoardRequestsManager.h"
#include "game/player/state/LeaderboardState.h"
#include "game/player/state/OrderStates.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

const Words leaderboardWords([](Script& script, Player&) {
    using game::LeaderboardManager;
    script.Register("hold_contests", [] { LeaderboardManager::instance->BeginContests(); });
    script.Register("join_server_boards", [] {
        game::LeaderboardState& state = LeaderboardManager::instance->State();
        state.Activated = state.TutorialLeaderboardDone = true;
        LeaderboardManager::instance->HandleLeaderboardEnded();
    });
    script.Register("leaderboard", [] {
        const LeaderboardManager& boards = *LeaderboardManager::instance;
        return std::tuple(boards.LeaderboardInProgress() ? boards.CurrentLeaderboardSubType() : "",
                          boards.GetPlayerPlace() + 1, boards.GetPlayerScore());
    });
    script.Register("tell_place", [](int place) {
        game::UIManager::instance->ActivatePopup<game::UIWindowLeaderboardReward>()->SetContent(
            LeaderboardManager::instance->PlayerData, place, place);
    });
    script.Register("queue_gain", [](int before, int points) {
        LeaderboardManager& boards = *LeaderboardManager::instance;
        boards.State().ScoreDiffQueue.push_back(
            {boards.PlayerData.Name, boards.CurrentLeaderboardId(), points, std::to_string(before)});
    });
    script.Register("contest_order", [] {
        game::BoardRequestsManager& board = *game::BoardRequestsManager::instance;
        for (int index = 0; index < std::ssize(board.State().RequestSlots); ++index) {
            if (const auto& order = board.GetSlot(index)->Request; order && board.RequestHasLeaderboardScore(*order))
                return index + 1;
        }
        return 0;
    });
});

}  // namespace
}  // namespace play
