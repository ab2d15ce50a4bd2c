#pragma once

#include "game/player/state/Records.h"

namespace game {

/// How far the player has come in one game of the fair.
struct GameScore {
    std::string Id;  ///< the game's name
    int Score = 0;
    int ScoreCounter = 0;  ///< how many reward steps the score has reached
};
BOOST_DESCRIBE_STRUCT(GameScore, (), (Id, Score, ScoreCounter))

/// A game that the player has bought for the rest of one day. `now` is the fair's own date and time.
struct BoughtMiniGame {
    std::string Id;
    DateTime StartDate = MinDateTime;

    void SetCurrentDay(DateTime now) { StartDate = now; }
    /// Seconds until that day ends; negative afterwards.
    float Remaining(DateTime now) const;
    bool IsDone(DateTime now) const { return Remaining(now) <= 0; }
};
BOOST_DESCRIBE_STRUCT(BoughtMiniGame, (), (Id, StartDate))

struct FairState {
    bool DailyReward = false;  ///< the daily reward is due
    std::vector<GameScore> Score;
    int DayLaunches = 0;
    int AllLaunches2048 = 0, DayLaunches2048 = 0;
    int AllLaunchesTractor = 0, DayLaunchesTractor = 0;
    int AllLaunchesSlice = 0, DayLaunchesSlice = 0;
    int PlayOns2048 = 0, PlayOnsTractor = 0, PlayOnsSlice = 0;
    int LastLaunchDay = -1;
    int LastLaunchDayOfWeek = -1;
    bool FirstPlayReward = false;  ///< the tickets for the very first day were given
    bool FairOpen = false;
    bool ScheduleTutorReady = false;
    std::vector<BoughtMiniGame> BoughtGames;

    /// The score of a game. Null for one that the fair doesn't have.
    GameScore* GetScore(std::string_view id);
    /// Gives each game of the fair a score of 0.
    void InitScore();
    /// Starts all games again from a score of 0, so that their rewards can be earned once more.
    void ResetScore();
    /// Begins a new day, unless that has begun already. With `reset`, scores and the day's launches start from 0. On
    /// the very first day it gives the tickets that are missing to a full stock, which the caller owes the player; else
    /// 0.
    [[nodiscard]] int RefreshTime(int day, int dayOfWeek, bool reset, int ticketsHeld);
};
BOOST_DESCRIBE_STRUCT(FairState, (),
                      (DailyReward, Score, DayLaunches, AllLaunches2048, DayLaunches2048, AllLaunchesTractor,
                       DayLaunchesTractor, AllLaunchesSlice, DayLaunchesSlice, PlayOns2048, PlayOnsTractor,
                       PlayOnsSlice, LastLaunchDay, LastLaunchDayOfWeek, FirstPlayReward, FairOpen, ScheduleTutorReady,
                       BoughtGames))

}  // namespace game
