/*
 * Puts many kinds of quest goal through a farm that is rewound to the same saved state before each
 * trial. The trial quest is written into the save, so loading builds its goal; the tests then
 * raise events or call managers through their global instances, and read the goal's panel. The
 * table-driven test takes two equal steps to the target, with a look-alike event and, in half of
 * the runs, a save and reload between them. The other tests cover handing things over, gains that
 * no manager saw, and the messages for bad parameters.
 */
#include "game/configuration/DB.h"
#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/Quests.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/LevelManager.h"
#include "game/farm/land/ExpansionsManager.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/orders/trucks/SalesTruckManager.h"
#include "game/people/CharacterManager.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/people/heroes/IHeroTaskTarget.h"
#include "game/people/jobs/FarmHouse.h"
#include "game/production/models/FarmField.h"
#include "game/production/models/FarmPasture.h"
#include "game/story/quests/QuestItems.h"
#include "game/story/quests/QuestManager.h"
#include "game/story/quests/goals/GoalBuilder.h"
#include "tests/support/FarmWorkers.h"
#include "tests/support/ShownFarm.h"
#include "tests/support/StandingFarm.h"

namespace tests {
namespace {

using enum cfg::ConditionType;

/// A rich farm of level 12 with an empty field, whose one quest has one goal. Only for heroes is it shown.
class FarmWithAGoal {
public:
    // Ends by encoding the stocked farm into _start, from which Begin decodes a fresh copy, so no
    // case inherits what another one did. The tests' numbers rest on the 100 given here: a goal to
    // have 102 wheat is two short.
    FarmWithAGoal() {
        StandingFarm& farm = _standing.emplace(12);
        for (const cfg::Item& item : DB::instance->GameData.GetItems()) {
            if (&item != &InventoryManager::Experience() && &item != &InventoryManager::NarrativeProgress())
                farm.Give(item.Id, item.IsHidden ? 100'000 : 100);
        }
        PutOnFarm("Field");
        _start = SaveFormat::ToBson(State());
    }

    void Begin(cfg::ConditionType type, std::vector<std::string> parameters) {
        PlayerState state = SaveFormat::FromBson(_start);
        // The quest goes straight into the save, past any unlocking, and becomes active when Open
        // loads it.
        auto& quest = state.GameQuestsState.ActiveSequenceQuests["Trial"] = Make<SavedSequenceQuest>();
        // The second goal is never done, so that nothing is presented.
        quest->goals = {{.Type = type, .Parameters = std::move(parameters)},
                        {.Type = Give, .Parameters = {"Egg", "1"}}};
        // The steps for these two kinds, DoJob and TrainHero, fetch characters, and DoJob a
        // building's view too.
        Open(std::move(state), type == TaskCompleted || type == UpgradeHero);
    }
    // Going through the saved form drops whatever lives only in memory, as a restart would. The
    // same sort of farm is opened again.
    void Reopen() { Open(SaveFormat::FromBson(SaveFormat::ToBson(State())), _shown.has_value()); }
    // Belongs to the farm that is open now. Take it anew after Begin or Reopen, which may destroy
    // the farm that it refers to.
    PlayerState& State() { return _shown ? _shown->State : (*_standing)->State; }
    // Looked up on each call, because loading builds the goals again. Begin must have run, as a
    // missing quest isn't checked for.
    static AbstractGoal& Goal() { return *QuestManager::instance->FindActive("Trial")->FirstGoal(); }

private:
    // Leaves just one of the two farms alive. The old shown farm goes before a new one is made,
    // since both would be reached through the same global instances. A standing farm is kept and
    // given the new state, and is made again only if a shown one has replaced it.
    void Open(PlayerState state, bool isShown) {
        _shown.reset();
        if (isShown) {
            _standing.reset();
            _shown.emplace(std::move(state));
            return;
        }
        (_standing ? *_standing : _standing.emplace()).Reopen([&](PlayerState& saved) { saved = std::move(state); });
        // Raised by hand for the standing farm only; the shown one has returned above.
        EventAggregator::instance->HandleSceneObjectsLoaded();
    }

    std::optional<StandingFarm> _standing;
    std::optional<ShownFarm> _shown;
    std::string _start;
};

template <class Model>
Model& The(std::string_view dataId) {
    // at(0) throws if there is no such object, so a wrong name ends the test instead of reading
    // past the end.
    return *SceneManager::instance->GetObjectsByDataId<Model>(dataId).at(0);
}

EventAggregator& Hub() {
    return *EventAggregator::instance;
}

// A negative count takes away. Like the helpers below, it returns a step to be run later that
// keeps only the bare pointer, so pass literals.
auto Gain(const char* item, int count = 1) {
    return [=] { InventoryManager::instance->Delta(item, count); };
}

// The request lives only as long as the event, and only its contest is filled in. With "" it still
// counts as an order, but not as one for a contest.
auto Deliver(const char* contest) {
    return [=] {
        RequestState order;
        order.LeaderboardRequestId = contest;
        Hub().HandleRequestCompleted(&order);
    };
}

// Puts down another object on each call, so two steps make two buildings.
auto Build(const char* site) {
    return [=] { PutOnFarm(site).Evolve(); };
}

// Scarlett does the job whatever its kind, so one case can count by kind and another by hero. The
// request is there only while the event is raised, and is cleared so that the next step starts
// without one.
auto DoJob(cfg::Specialization kind) {
    return [=] {
        auto& house = dynamic_cast<IHeroTaskTarget&>(*The<FarmHouse>("House_01_small").View());
        house.TaskState().TaskRequest.emplace().Specialization = kind;
        Hub().HandleHeroTaskRewarded(CharacterManager::instance->GetCharacter("Scarlett"), &house);
        house.TaskState().TaskRequest.reset();
    };
}

// The experience comes first, since the level-up is expected to succeed. Each step raises the same
// hero once more.
auto TrainHero(const char* id) {
    return [=] {
        FarmCharacter& hero = *CharacterManager::instance->GetCharacter(id);
        hero.AddNextLevelExperience();
        EXPECT_TRUE(hero.TryLevelUp());
    };
}

auto TrainNewWorker(const char* skill) {
    return [=] {
        FarmWorker& worker = AddWorker(skill, 1);
        // UpgradeSkills() runs before the event is raised, as arguments do, so listeners meet a
        // worker who is already trained.
        Hub().HandleWorkerLevelUp(&worker, {}, worker.Training().UpgradeSkills());
    };
}

TEST(Goals, EachKindCountsItsOwnAlsoAcrossARestart) {
    FarmWithAGoal farm;
    const auto buyCell = [] { The<FarmField>("Field").TryBuyCell(); };
    const auto buyHen = [] { The<FarmPasture>("Henhouse").TryBuyAnimal(); };
    // Buys hens until one is refused, and only then upgrades. The loop ends at the first result
    // other than Done.
    const auto upgradeHen = [] {
        FarmPasture& henhouse = The<FarmPasture>("Henhouse");
        while (henhouse.TryBuyAnimal() == ProductionResult::Done) {
        }
        EXPECT_EQ(henhouse.TryUpgradeAnimal(), ProductionResult::Done);
    };
    // Only announces the purchase and places nothing, which is why it serves as a step for Start
    // and as the look-alike for Finish.
    const auto buy = [](const char* site) { return [=] { Hub().HandleSceneObjectBuy(&Document(site)); }; };
    const auto sow = [](const char* crop) {
        return [=] { Hub().HandleAnyProductionStarted(&The<FarmField>("Field"), crop); };
    };
    const auto play = [](const char* game) { return [=] { Hub().HandleMiniGameStart(game, nullptr); }; };
    const auto watch = [](auto raiser) { return [=] { (Hub().*raiser)(); }; };
    // Asks for the state on each call, so it also reaches a reopened farm. The level must rise
    // before the event, which by itself counts for nothing.
    const auto gainLevel = [&] {
        ++farm.State().LevelManagerState.Level;
        Hub().HandleLevelUpWindowClosed();
    };
    // Returns in the first round: one plot a step, and no further walk over a collection that
    // unlocking may have changed.
    const auto unlockPlot = [] {
        for (const auto& [id, plot] : ExpansionsManager::instance->Expansions())
            return void(ExpansionsManager::instance->UnlockExpansion(std::string(id), true));
    };
    // The number of unlocked trucks serves as the index of the next: with two unlocked, it asks
    // for index 2.
    const auto buyTruck = [] {
        SalesTruckManager::instance->TryUnlock(SalesTruckManager::instance->UnlockedTrucksCount(), true);
    };
    // Goals that count what is there need a target of the present count plus two: with 3 hens it
    // would be "5". Counting once is enough, since Begin goes back to this same farm.
    const int hens = The<FarmPasture>("Henhouse").AnimalCount(), cells = The<FarmField>("Field").UnlockedCellsCount();
    const int plots = std::ssize(farm.State().ScenesState.ScenesDiff.begin()->second.UnlockedExpansions);
    const auto twoMore = [](int count) { return std::to_string(count + 2); };

    // Parameters must not be empty, as the first one is printed in the trace.
    struct Case {
        cfg::ConditionType Type;
        std::vector<std::string> Parameters;  // it takes two steps
        std::function<void()> Step;
        std::function<void()> Other = [] {};  // which looks like one, and is none
    };
    // Spelling varies on purpose: "HEN", "bakery" and " +4 " must be understood despite case,
    // spaces and sign. An empty name or a grade of -1 accepts any. The look-alikes mark each
    // kind's limits: losing 3 wheat takes nothing from a Get goal that stands at 2 of 4, and 9
    // wheat add nothing to one for pasture goods.
    const Case cases[] = {
        {Have, {"Wheat", "102"}, Gain("Wheat"), Gain("Egg")},
        {HaveAnimals, {"HEN", twoMore(hens)}, buyHen, watch(&EventAggregator::HandleAddAnimal)},
        {Get, {"Wheat", " +4 "}, Gain("Wheat", 2), Gain("Wheat", -3)},
        {Start, {"bakery", "2"}, buy("Construction_Bakery"), buy("Construction_Field")},
        {Finish, {"Bakery", "2"}, Build("Construction_Bakery"), buy("Construction_Bakery")},
        {HaveBuilt, {"Bakery", "2"}, Build("Construction_Bakery"), [] { PutOnFarm("Construction_Bakery"); }},
        {Request, {"2"}, Deliver("")},
        {Level, {"Farm", "15"}, gainLevel, watch(&EventAggregator::HandleLevelUpWindowClosed)},
        {Sale, {"2"}, [] { Hub().HandleSalesRewardReceived(0); }, [] { Hub().HandleSalesTruckSent(0); }},
        {Hire, {"2"}, watch(&EventAggregator::HandleHiringCompleted), [] { AddWorker(); }},
        {SingleRequest, {"2"}, Deliver("")},
        {ClearTrash, {"2"}, [] { Hub().HandleClearTrash(nullptr); }},
        {BuyFieldSlots, {"2"}, buyCell},
        {HaveFieldSlots, {twoMore(cells)}, buyCell},
        {StartProduction, {"Field", "Wheat", "2"}, sow("Wheat"), sow("Carrot")},
        {TaskCompleted, {"2", "cooking"}, DoJob(cfg::Specialization::Cooking), DoJob(cfg::Specialization::Repair)},
        {TaskCompleted, {"2", "Scarlett"}, DoJob(cfg::Specialization::Cooking)},
        {MiniGameStart, {"Slice", "2"}, play("Slice"), play("Tractor")},
        {EventDirectorWatch, {"2"}, watch(&EventAggregator::HandleEventDirectorWatch)},
        {CompleteAdWatch,
         {"Board", "2"},
         watch(&EventAggregator::HandleBoardCompleteWatch),
         watch(&EventAggregator::HandleTruckCompleteWatch)},
        {GetProductionItems, {"pasture", "6"}, Gain("Egg", 3), Gain("Wheat", 9)},
        {SendTruck, {"2"}, [] { Hub().HandleSalesTruckSent(0); }},
        {LeaderboardRequest, {"2"}, Deliver("Contest"), Deliver("")},
        {LeaderboardCleanObject, {"2"}, [] { Hub().HandleCleanObject(nullptr); }},
        {UpgradeBuilding, {"House_01_small", "2", "2"}, Build("House_01_small"), Build("House_02_small")},
        {UnlockExpansion, {"", twoMore(plots)}, unlockPlot},
        {BuyTruck, {"2"}, buyTruck},
        {UpgradeHero, {"Scarlett", "1", "3"}, TrainHero("Scarlett"), TrainHero("Barnaby")},
        {UpgradeHero, {"", "2", "-1"}, TrainHero("Barnaby")},
        {UpgradeWorker, {"Farmer", "2", "3"}, TrainNewWorker("Farmer"), [] { AddWorker("Farmer", 3); }},
        {UpgradeWorker, {"Farmer", "2", "-1"}, TrainNewWorker("Farmer"), TrainNewWorker("Cook")},
        {UpgradeAnimal, {"", "2", "-1"}, upgradeHen},
        {UpgradeAnimal, {"Hen", "2", "2"}, upgradeHen},
    };
    for (const Case& c : cases) {
        for (const bool restarts : {false, true}) {
            SCOPED_TRACE(fmt::format("{} {}{}", NameOf(c.Type), c.Parameters[0], restarts ? ", with a restart" : ""));
            farm.Begin(c.Type, c.Parameters);
            const float atFirst = farm.Goal().GetGoalSubPanel().progress;
            c.Step();
            const float halfway = farm.Goal().GetGoalSubPanel().progress;
            // Compared with the start and not with a fixed half, because a Have goal begins at 100
            // of 102.
            EXPECT_GT(halfway, atFirst);

            // Reloading between the steps makes the second one build on the saved count. The
            // look-alike comes after it, so the reloaded goal is tested against that too.
            if (restarts)
                farm.Reopen();
            c.Other();
            // Exact equality is meant: neither the reload nor the look-alike may move the
            // progress.
            EXPECT_EQ(farm.Goal().GetGoalSubPanel().progress, halfway);
            EXPECT_FALSE(farm.Goal().IsCompleted());
            c.Step();
            EXPECT_TRUE(farm.Goal().IsCompleted());
        }
    }
}

// In numbers: 100 - 41 leaves 59, one short of 60, so giving does nothing. Then 59 + 71 makes 130,
// which is enough but completes nothing by itself. The first click takes 60 and the second takes
// none, which leaves 70.
TEST(Goals, ThingsAreHandedOverOnlyByThePlayerAndOnlyOnce) {
    FarmWithAGoal farm;
    farm.Begin(Give, {"Wheat", "60"});
    // Kept from the first panel and called only before Reopen, which replaces the goal behind it.
    const auto give = farm.Goal().GetGoalSubPanel().onGiveClick;
    Gain("Wheat", -41)();
    give();
    EXPECT_FALSE(farm.Goal().IsCompleted() || farm.Goal().CanBeDoneByHand());

    Gain("Wheat", 71)();
    EXPECT_FALSE(farm.Goal().IsCompleted());
    give();
    give();
    farm.Reopen();
    EXPECT_TRUE(farm.Goal().IsCompleted());
    EXPECT_EQ(InventoryManager::instance->Count("Wheat"), 70);
}

TEST(Goals, GainsFromBeforeTheStartCountOnce) {
    FarmWithAGoal farm;
    farm.Begin(Get, {"Wheat", "10"});
    // Written past the InventoryManager, so no goal hears of it and only loading can notice the
    // gain. The first reopening credits the 4, and the second must not make them 8.
    farm.State().InventoryState.Inventory["Wheat"] += 4;
    farm.Reopen();
    farm.Reopen();
    EXPECT_EQ(farm.Goal().GetGoalSubPanel().Count(), 4);
}

TEST(Goals, OneThatCannotBeBuiltSaysWhy) {
    // The space and the line break belong to the message, which is compared whole.
    const std::string incorrect = "quest 'Trial' goal is incorrect \n";
    const std::pair<SavedGoal, std::string> cases[] = {
        {{AssignWorker}, "Couldn't create condition of type AssignWorker"},
        {{cfg::ConditionType{77}}, "Couldn't create condition of type 77"},
        {{Have, {"Egg", "ten"}}, incorrect + "Required number of items to have is not a number"},
        {{Have, {"Egg"}}, incorrect + "Parameter 2 is missing"},
        {{Level, {"barn", "2"}}, incorrect + "There is no level of that kind"},
        {{GetProductionItems, {"Sea", "2"}}, incorrect + "Wrong source type"},
        {{CompleteAdWatch, {"", "2"}}, incorrect + "Type is not defined"},
        {{UpgradeHero, {"", "2", "top"}}, incorrect + "HeroUpgradeGoal: Required grade value is not a number"},
    };
    for (const auto& [goal, message] : cases) {
        // The cases are const, so each goal is built from a copy of its own.
        SavedGoal saved = goal;
        EXPECT_THAT([&] { GoalBuilder::CreateGoal(saved, "Trial"); },
                    testing::ThrowsMessage<ContentError>(testing::StrEq(message)));
    }
}

}  // namespace
}  // namespace tests
