#pragma once

#include "engine/core/Math.h"
#include "game/player/ItemPileState.h"
#include "game/player/TimerState.h"
#include "game/player/state/Records.h"

namespace cfg {
enum class Specialization;
}

namespace game {

/// A job that a hero does, or that waits for the hero.
struct HeroTaskState {
    int TargetId = 0;  ///< the id of the scene object where the job is
    TimerState Timer;
    std::string PoolSpec;
};
BOOST_DESCRIBE_STRUCT(HeroTaskState, (), (TargetId, Timer, PoolSpec))

/// The house that a hero is extending.
struct HeroUpgradeState {
    int TargetId = 0;
};
BOOST_DESCRIBE_STRUCT(HeroUpgradeState, (), (TargetId))

/// The litter that a hero is clearing away.
struct CleanEventState {
    int TargetId = 0;
};
BOOST_DESCRIBE_STRUCT(CleanEventState, (), (TargetId))

/// One hero, with what the hero is doing.
struct SceneCharacterState : Object {
    std::string Id;
    Vec3 Position{};
    bool Active = false;  ///< the hero stands on the farm
    std::optional<HeroTaskState> CurrentTask;
    std::optional<HeroUpgradeState> UpgradeInProgress;
    std::optional<CleanEventState> CleanEventInProgress;
    std::deque<HeroTaskState> SubTasks;
    Vec3 TaskPosition{};
    bool Shown = false;  ///< the hero was presented to the player
    int Level = 1;
    int Experience = 0;
};
BOOST_DESCRIBE_STRUCT(SceneCharacterState, (),
                      (Id, Position, Active, CurrentTask, UpgradeInProgress, CleanEventInProgress, SubTasks,
                       TaskPosition, Shown, Level, Experience))

struct SceneCharactersState {
    IdMap<Own<SceneCharacterState>> Characters;
    IdMap<std::string> AvailableHeroes;  ///< each hero's character on the farm
    std::vector<std::string> PresentedOfferHeroes;
};
BOOST_DESCRIBE_STRUCT(SceneCharactersState, (), (Characters, AvailableHeroes, PresentedOfferHeroes))

/// What a house or a communal building asks of the heroes.
struct HeroTaskRequestState {
    cfg::Specialization Specialization{};
    std::string Phrases;
    std::string StartPhrase;
    std::string EndPhrase;
    float RequestTime = 0;
    std::vector<ItemPileState> RequestItems;
    std::vector<ItemPileState> RewardItems;
    bool Done = false;
    bool InWork = false;
    std::string Hero;
    std::string CfgId;
};
BOOST_DESCRIBE_STRUCT(HeroTaskRequestState, (),
                      (Specialization, Phrases, StartPhrase, EndPhrase, RequestTime, RequestItems, RewardItems, Done,
                       InWork, Hero, CfgId))

/// The part that the states of all buildings share which give tasks to heroes.
struct IHeroTaskState {
    TimerState TaskGenerationTimer;
    std::optional<HeroTaskRequestState> TaskRequest;
};
BOOST_DESCRIBE_STRUCT(IHeroTaskState, (), (TaskGenerationTimer, TaskRequest))

/// Remembers which tasks were given, so that they don't repeat.
struct HeroTaskManagerState {
    std::map<cfg::Specialization, IdSet> UsedPoolItems;
    IdMap<int> UsedOrderCount;
};
BOOST_DESCRIBE_STRUCT(HeroTaskManagerState, (), (UsedPoolItems, UsedOrderCount))

}  // namespace game
