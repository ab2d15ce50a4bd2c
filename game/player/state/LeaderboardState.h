#pragma once

#include "game/player/TimerState.h"
#include "game/player/state/Records.h"

namespace game {

/// Points for a leaderboard. Its members are spelled as the server takes them.
struct OstrevanLeaderboardScoreDiff {
    std::string name;
    std::string lb;
    int points = 0;
    std::string check;  ///< the score before these points, in decimal
};
BOOST_DESCRIBE_STRUCT(OstrevanLeaderboardScoreDiff, (), (name, lb, points, check))

BOOST_DEFINE_ENUM_CLASS(CleanObjectStatus, WaitToSpawn, Interactable, Cleaning, WaitToCollectReward, Done);

/// A piece of litter in the clean-up event.
struct CleanObjectState : Object {
    int Id = 0;
    float X = 0, Z = 0;
    std::string Type;
    std::optional<TimerState> SpawnTimer;
    std::optional<TimerState> CleanTimer;
    CleanObjectStatus Status = CleanObjectStatus::WaitToSpawn;
};
BOOST_DESCRIBE_STRUCT(CleanObjectState, (), (Id, X, Z, Type, SpawnTimer, CleanTimer, Status))

struct CleanObjectsState {
    std::vector<Own<CleanObjectState>> Objects;
    int LastObjectId = -1;
};
BOOST_DESCRIBE_STRUCT(CleanObjectsState, (), (Objects, LastObjectId))

struct LeaderboardState {
    bool TutorialLeaderboardDone = false;
    std::string CurrentlyActiveLeaderboard;
    std::string CurrentlyActiveLeaderboardSubType;
    int StartingScore = 0;
    int CompletedOrders = 0;
    bool Activated = false;
    std::deque<OstrevanLeaderboardScoreDiff> ScoreDiffQueue;  ///< points of which the server doesn't know yet
    std::optional<game::CleanObjectsState> CleanObjectsState;
};
BOOST_DESCRIBE_STRUCT(LeaderboardState, (),
                      (TutorialLeaderboardDone, CurrentlyActiveLeaderboard, CurrentlyActiveLeaderboardSubType,
                       StartingScore, CompletedOrders, Activated, ScoreDiffQueue, CleanObjectsState))

}  // namespace game
