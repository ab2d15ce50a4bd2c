/*
 * Checks the fair: its weekly calendar, games bought for a day, the reward ladder, launch
 * counters, and the tables for prices, difficulty and prizes. The first tests move the farm's
 * clock, which starts on Monday noon, and call RefreshServerTime so that the fair takes in the new
 * date. The last three need no farm and feed small tables straight into the code that reads them.
 */
#include <gtest/gtest.h>

#include "game/configuration/documents/Fair.h"
#include "game/economy/InventoryManager.h"
#include "game/fair/FairManager.h"
#include "game/fair/minigame/MiniGameData.h"
#include "tests/support/TestFarm.h"

namespace tests {
namespace {

using namespace std::chrono_literals;

TEST(FairCalendar, ResetsOnceASundayHasEndedHoweverLongThePlayerWasAway) {
    struct Case {
        int DaysAway;  // from Monday noon
        const char *Today, *Tomorrow;
        int HoursToResetDay;
        bool KeepsScore;
    };
    // The timer runs to the start of Sunday: Monday noon plus 132 hours, or Wednesday noon plus
    // 84. The score, however, outlives that Sunday, as on day 6, and is lost from the Monday
    // after, also when the player first returns in a later week.
    for (const Case& c : {Case{0, "Merge2048", "Tractor", 132, true}, Case{2, "Slice", "Merge2048", 84, true},
                          Case{6, "All", "Merge2048", 156, true}, Case{7, "Merge2048", "Tractor", 132, false},
                          Case{9, "Slice", "Merge2048", 84, false}, Case{20, "All", "Merge2048", 156, false}}) {
        SCOPED_TRACE(c.DaysAway);
        TestFarm farm;
        FairManager& fair = *FairManager::instance;
        fair.RefreshServerTime();
        // Entered after a first refresh, so a loss of the score can only come from the second one.
        fair.GetGameScore("Slice").Score = 40;
        farm.Time.Advance(c.DaysAway * 24h);
        fair.RefreshServerTime();
        EXPECT_EQ(fair.GetDays().front()->Minigame, c.Today);
        EXPECT_EQ(fair.GetNextDayMinigame(), c.Tomorrow);
        EXPECT_NEAR(fair.ResetTimer().Remaining(), c.HoursToResetDay * 3600, 1);
        EXPECT_EQ(fair.GetGameScore("Slice").Score, c.KeepsScore ? 40 : 0);
    }
}

TEST(FairCalendar, SellsAnotherDaysGameUntilMidnight) {
    TestFarm farm;
    FairManager& fair = *FairManager::instance;
    InventoryManager& holdings = *InventoryManager::instance;
    // One gem short of the price: adding a single gem below makes the purchase work.
    holdings.Put("Boost", 9 - holdings.Count("Boost"));
    EXPECT_EQ(fair.TrySelectGame("Tractor"), FairResult::CannotPay);
    EXPECT_FALSE(fair.IsGameActivated("Tractor"));

    holdings.Put("Boost", 1);
    EXPECT_EQ(fair.TrySelectGame("Slice"), FairResult::Done);
    // Choosing a bought game again succeeds without paying out the 3 extra tickets a second time.
    EXPECT_EQ(fair.TrySelectGame("Slice"), FairResult::Done) << "and only once";
    EXPECT_EQ(FairManager::Tickets(), FairManager::MaxTickets() + 3);
    farm.Time.Advance(12h - 1min);
    EXPECT_NEAR(fair.GetTimeLeft("Slice"), 60, 1);
    farm.Time.Advance(1min);
    // The purchase ends by the clock itself at midnight, before any refresh. The refresh then
    // moves the current game to Tuesday's.
    EXPECT_FALSE(fair.IsGameActivated("Slice"));
    fair.RefreshServerTime();
    EXPECT_EQ(fair.CurrentGameId(), "Tractor") << "it cannot be started from a window that stayed open";
}

TEST(FairLadder, PaysEachStepThatAScoreReaches) {
    struct Case {
        int Score, Steps, Rest, Balloons;
        std::optional<int> LastToken;
    };
    // Each step uses up its part of the score: the first 260, four of them 1250, so 1280 leaves
    // 30. All five need 1580, and the 3420 beyond that buys nothing more. LastToken is the kind
    // given by the last step reached, and is empty if none was.
    for (const Case& c :
         {Case{259, 0, 259, 0, {}}, Case{260, 1, 0, 2, 0}, Case{1280, 4, 30, 6, 0}, Case{5000, 5, 3420, 6, 2}}) {
        SCOPED_TRACE(c.Score);
        const TestFarm farm;
        FairManager& fair = *FairManager::instance;
        fair.UnlockFutureGame("Merge2048");
        fair.TrySelectGame("Merge2048");
        EXPECT_EQ(fair.GiveReward({c.Score}), c.LastToken);
        // The rest stays saved but must not pay again on its own.
        EXPECT_EQ(fair.GiveReward({0}), std::nullopt);
        EXPECT_EQ(fair.GetGameScore("Merge2048").ScoreCounter, c.Steps);
        EXPECT_EQ(fair.GetGameScore("Merge2048").Score, c.Rest);
        EXPECT_EQ(FairManager::Tokens(0), c.Balloons);
    }
}

TEST(FairGames, AreCountedByNameAndTheFirstThreeWhereOldSavesHaveThem) {
    PlayerState old;
    old.FairState.AllLaunches2048 = old.FairState.AllLaunchesTractor = old.FairState.AllLaunchesSlice = 7;
    TestFarm farm(std::move(old));
    const FairState& saved = farm.State.FairState;
    // The references point at the saved counters themselves, so the check after the increment
    // reads what would be stored. Ring has no field of its own and is kept in the map under its
    // name.
    const std::tuple<std::string, int, const int&> cases[] = {
        {"Merge2048", 7, saved.AllLaunches2048},
        {"Tractor", 7, saved.AllLaunchesTractor},
        {"Slice", 7, saved.AllLaunchesSlice},
        {"Ring", 0, farm.State.UnlockState.MiniGamesData["Ring_AllLaunches"]},
    };
    for (const auto& [game, earlier, counter] : cases) {
        EXPECT_EQ(FairManager::instance->CountersOf(game).AllLaunches++, earlier) << game;
        EXPECT_EQ(counter, earlier + 1) << game;
    }
}

TEST(FairGames, PricePlayingOnByATableThatGoesOnInSteps) {
    using enum PriceRounding;
    // The table holds factors of the base price, and past its end the last factor grows by the
    // step: 10 * (1.5 + 0.5) = 20, then 25. An index below 0 costs the same as index 0. Rounding
    // shows in 5 * 1.75 = 8.75, which is 9 up and 8 down.
    const std::pair<PlayOnPrices, std::vector<int>> cases[] = {
        {{10, {1, 1.5f}, 0.5f, Up}, {10, 10, 15, 20, 25}},
        {{10, {1, 2}, 0.5f, Down}, {10, 10, 20, 25, 30}},
        {{5, {1.5f}, 0.25f, Up}, {8, 8, 9, 10, 12}},
        {{5, {1.5f}, 0.25f, Down}, {7, 7, 8, 10, 11}},
    };
    for (const auto& [prices, wanted] : cases) {
        std::vector<int> costs;
        for (int index = -1; index < 4; ++index)
            costs.push_back(prices.GetCost(index));
        EXPECT_EQ(costs, wanted);
    }
}

TEST(FairGames, ChooseTheFirstLevelWhoseBoundsHoldThePlayer) {
    const std::vector<LevelDifficultyInfo> levels{{20, 30}, {5, 10}, {0, 0, 2, 9, -1, 1}};
    // Bounds are exclusive: levels 5 and 10 both miss the range 5 to 10. A pair of zeros sets no
    // bound, so level 12 still fits the third entry. Where two entries fit the first wins, and
    // where none does, entry 0 is used.
    const std::pair<InputData, int> cases[] = {{{5}, 0},       {{6}, 1},        {{9}, 1},       {{10}, 0},
                                               {{6, 3, 0}, 1}, {{12, 3, 0}, 2}, {{12, 3, 1}, 0}};
    // The subtraction gives an index because the result refers to an element of the vector and not
    // to a copy.
    for (const auto& [input, index] : cases)
        EXPECT_EQ(&GetLevelInfo(levels, input) - levels.data(), index) << "at level " << input.PlayerLevel;
}

TEST(FairGames, DrawOnlyTokensThatHaveAWeightAndElseTheLast) {
    // At most one weight is above zero, so the random draw has a certain result. With no weight at
    // all the last kind is given, with its count of 12.
    for (const auto& [rates, kind] : {std::pair{std::vector{4, 0, 0}, 0}, {{0, 1, 0}, 1}, {{0, 0, 0}, 2}}) {
        const TokenPrize prize = GiftInfo{rates, {10, 11, 12}}.Draw();
        EXPECT_EQ(prize.Kind, kind);
        EXPECT_EQ(prize.Count, 10 + kind);
    }
}

}  // namespace
}  // namespace tests
