#pragma once

#include "engine/core/Math.h"
#include "game/player/ItemPileState.h"
#include "game/player/TimerState.h"
#include "game/player/state/Records.h"

namespace cfg {
enum class Specialization;
}

namespace game {

struct HeroTaskState {
    int TargetId = 0;  ///< a scene object
    TimerState Timer;
    std::string PoolSpec;
};
BOOST_DESCRIBE_STRUCT(HeroTaskState, (), (TargetId, Timer, PoolSpec))

struct HeroUpgradeState {
    int TargetId = 0;
};
BOOST_DESCRIBE_STRUCT(HeroUpgradeState, (), (TargetId))

struct CleanEventState {
    int TargetId = 0;
};
BOOST_DESCRIBE_STRUCT(CleanEventState, (), (TargetId))

/// One hero.
struct SceneCharacterState : Object {
    std::string Id;
    Vec3 Position{};
    bool Active = false;  ///< stands on the farm
    std::optional<HeroTaskState> CurrentTask;
    std::optional<HeroUpgradeState> UpgradeInProgress;
    std::optional<CleanEventState> CleanEventInProgress;
    std::deque<HeroTaskState> SubTasks;
    Vec3 TaskPosition{};
    bool Shown = false;  ///< was presented to the player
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

/// What the state of every building that gives tasks to heroes has.
struct IHeroTaskState {
    TimerState TaskGenerationTimer;
    std::optional<HeroTaskRequestState> TaskRequest;
};
BOOST_DESCRIBE_STRUCT(IHeroTaskState, (), (TaskGenerationTimer, TaskRequest))

/// Which tasks were given already.
struct HeroTaskManagerState {
    std::map<cfg::Specialization, IdSet> UsedPoolItems;
    IdMap<int> UsedOrderCount;
};
BOOST_DESCRIBE_STRUCT(HeroTaskManagerState, (), (UsedPoolItems, UsedOrderCount))

}  // namespace game
