#include "game/community/leaderboards/LocalLeaderboard.h"
#include "game/community/leaderboards/ServerLeaderboard.h"
#include "game/player/PlayerState.h"
#include "tests/support/TestFarm.h"

namespace tests {
namespace {

/// A board whose rivals the test chooses.
template <class Board>
struct Race : Board {
    using Board::Board;
    using Board::Rivals;
};

TEST(Contests, OnlyInTheFirstIsARivalWithTheSameScoreAhead) {
    TestFarm farm;
    ParticipantData player;
    Race<LocalLeaderboard> first(farm.State.LeaderboardState, player);
    Race<ServerLeaderboard> later({}, farm.State.LeaderboardState, player);
    first.Rivals = later.Rivals = {{.Score = 9}, {.Score = 5}, {.Score = 1}};
    struct Case {
        int Score, PlaceInTheFirst, PlaceLater;
    };
    for (const Case& c : {Case{10, 0, 0}, Case{5, 2, 1}, Case{4, 2, 2}, Case{0, 3, 3}}) {
        player.Score = c.Score;
        EXPECT_EQ(first.GetPlayerPlace(), c.PlaceInTheFirst) << c.Score;
        EXPECT_EQ(later.GetPlayerPlace(), c.PlaceLater) << c.Score;
    }
}

}  // namespace
}  // namespace tests
