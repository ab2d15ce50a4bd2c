/*
 * Turns a quest goal from the configuration into a saved record, and a saved record into the goal
 * object that works on it. The record's type picks a row of the Kinds table, and that row's
 * function constructs the matching class. The goal is built from the record alone, so whatever it
 * needs from the configuration has to be copied in Begin. Bad content surfaces as a ContentError,
 * either from the lookup or from a goal's constructor.
 */
#include "game/story/quests/goals/GoalBuilder.h"

#include "game/story/quests/goals/StockGoals.h"

namespace game::GoalBuilder {
namespace {

using namespace goals;
using enum cfg::ConditionType;

// Ties a condition type to the class that carries it out. CountAt and Counted go unchanged to the
// goal's constructor, so a class whose parameters are laid out differently needs another number
// here and no code of its own.
struct Kind {
    cfg::ConditionType Type;
    Own<AbstractGoal> (*Create)(SavedGoal& saved, size_t countAt, std::string_view counted);
    size_t CountAt;            ///< which of its parameters is the count
    std::string_view Counted;  ///< what a message calls that
};

// Gives each goal class a function of one and the same signature, since a constructor's address
// can't be taken and the table needs plain pointers.
template <class Goal>
Own<AbstractGoal> As(SavedGoal& saved, size_t countAt, std::string_view counted) {
    return Make<Goal>(saved, countAt, counted);
}

// clang-format off
constexpr Kind Kinds[] = {
    {Have,                   As<HaveItemGoal>,               1, "Required number of items to have"},
    {HaveAnimals,            As<HaveAnimalsGoal>,            1, "Number of required animals"},
    {Get,                    As<GetItemGoal>,                1, "Required number of items to get"},
    {Start,                  As<StartBuildingGoal>,          1, "Required number of started buildings"},
    {Finish,                 As<FinishBuildingGoal>,         1, "Required number of finished buildings"},
    {HaveBuilt,              As<HaveDeviceGoal>,             1, "Number of required devices"},
    {Request,                As<TruckRequestGoal>,           0, "Required requests count"},
    {Level,                  As<LevelCheckGoal>,             1, "Required level"},
    {Sale,                   As<UseSalesGoal>,               0, "Required number of truck uses"},
    {Hire,                   As<HireGoal>,                   0, "Required number of workers"},
    {SingleRequest,          As<SingleRequestGiveGoal>,      0, "Required requests count"},
    {Give,                   As<GiveGoal>,                   1, "Required number of items to give"},
    {ClearTrash,             As<ClearTrashGoal>,             0, "Number of required"},
    {BuyFieldSlots,          As<BuyFieldSlotsGoal>,          0, "Number of required field slots"},
    {HaveFieldSlots,         As<HaveFieldSlotsGoal>,         0, "Number of required unlocked cells"},
    {StartProduction,        As<StartProductionGoal>,        2, "Number of required recipes"},
    {TaskCompleted,          As<TaskCompletedGoal>,          0, "Number of required completed tasks"},
    {MiniGameStart,          As<StartMiniGameGoal>,          1, "Required number of games"},
    {EventDirectorWatch,     As<EventDirectorWatchGoal>,     0, "Required count"},
    {CompleteAdWatch,        As<CompleteAdWatchGoal>,        1, "Required count"},
    {GetProductionItems,     As<GetProductionItemsGoal>,     1, "Number of required recipes"},
    {SendTruck,              As<SendTruckGoal>,              0, "Required number of sent trucks"},
    {LeaderboardRequest,     As<LeaderboardRequestGoal>,     0, "Required requests count"},
    {LeaderboardCleanObject, As<LeaderboardCleanObjectGoal>, 0, "Number of required"},
    {UpgradeBuilding,        As<BuildingUpgradeGoal>,        1, "BuildingUpgradeGoal: Required goal count"},
    {UnlockExpansion,        As<UnlockExpansionGoal>,        1, "Required number of plots"},
    {BuyTruck,               As<BuyTruckGoal>,               0, "Number of required truck slots"},
    {UpgradeHero,            As<UpgradeHeroGoal>,            1, "HeroUpgradeGoal: Required goal count"},
    {UpgradeWorker,          As<UpgradeWorkerGoal>,          1, "WorkerUpgradeGoal: Required goal count"},
    {UpgradeAnimal,          As<UpgradeAnimalGoal>,          1, "AnimalUpgradeGoal: Required goal count"},
};
// clang-format on

}  // namespace

// Parameters keep their order, because goals read them by position. A Have goal finds its item id
// at 0 and, as its row says, its count at 1.
SavedGoal Begin(const cfg::QuestGoal& goal, int index) {
    SavedGoal saved{.Type = goal.Type, .DescriptionTerm = goal.InfoText, .Icon = goal.Icon, .Index = index};
    for (const cfg::ParameterString& parameter : goal.Parameters)
        saved.Parameters.push_back(parameter.Value);
    // A goal without a target of its own leaves the record's field at its default.
    if (goal.TargetToFind)
        saved.TargetToFind = FindState::Of(*goal.TargetToFind);
    return saved;
}

Own<AbstractGoal> CreateGoal(SavedGoal& saved, std::string_view parentId) {
    // The first row of a type wins, so a second row for the same type would have no effect.
    const Kind* kind = std::ranges::find(Kinds, saved.Type, &Kind::Type);
    if (kind == std::end(Kinds)) {
        // A value that has no name is reported by its number, so that the message still tells
        // which type it was.
        const std::string name(NameOf(saved.Type));
        throw ContentError("Couldn't create condition of type {}",
                           name.empty() ? std::to_string(static_cast<int>(saved.Type)) : name);
    }
    // Goals check their parameters while they are constructed, and know nothing of the quest they
    // belong to. The quest's id is added here; exceptions of other types pass through as they are.
    try {
        return kind->Create(saved, kind->CountAt, kind->Counted);
    } catch (const ContentError& error) {
        throw ContentError("quest '{}' goal is incorrect \n{}", parentId, error.what());
    }
}

}  // namespace game::GoalBuilder
