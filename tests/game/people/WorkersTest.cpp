/*
 * Exercises workers from their command queue to hiring, assignment, energy, training and perks.
 * Most tests set up a farm, add or look up workers, give them a workplace and then compare what
 * the worker, the building and the staff manager each say. Content patches come before the farm is
 * made, so that the farm starts with them. Objects are looked up again after a reopening, as
 * references from before it no longer hold.
 */
#include <gmock/gmock.h>

#include "engine/core/Random.h"
#include "game/configuration/documents/Production.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/EventAggregator.h"
#include "game/economy/SpeedupManager.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/people/jobs/FarmHouse.h"
#include "game/people/skills/SkillUtils.h"
#include "game/people/workers/IWorkerView.h"
#include "game/people/workers/WorkersManager.h"
#include "game/production/models/FarmFactory.h"
#include "game/start/StartWorkers.h"
#include "tests/support/FarmWorkers.h"
#include "tests/support/PatchedContent.h"
#include "tests/support/ShownFarm.h"
#include "tests/support/StandingFarm.h"

namespace tests {
namespace {

using testing::ElementsAre;
using testing::EndsWith;
using testing::IsEmpty;

WorkersManager& Staff() {
    return *WorkersManager::instance;
}

// Gives the first object with this id and throws if there is none. It searches on each call, so it
// also finds the new object after the farm was reopened.
template <class Model = ProductionObjectBase>
Model& Workplace(std::string_view dataId) {
    return *SceneManager::instance->GetObjectsByDataId<Model>(dataId).at(0);
}

/// A view that notes what it is asked to show, and arrives when the test says so.
struct NotingWorkerView : Component, IWorkerView {
    std::vector<std::string> Shown;
    // Run clears it and the test sets it again, so a walk lasts exactly as long as the test wants.
    bool HasArrived = true;

    // The view sits on a node of its own and replaces the one the worker had.
    static NotingWorkerView& On(FarmWorker& worker) {
        auto* view = Node::Create("Worker")->Add<NotingWorkerView>();
        worker.SetView(*view->GetNode());
        return *view;
    }
    void Idle() override { Shown.push_back("idle"); }
    void Work() override { Shown.push_back("work"); }
    void PlayAnimationForced(std::string_view animation) override { Shown.emplace_back(animation); }
    // Only the gait is noted: a plain walk reads "run " with the space at its end, the approach to
    // the animal "run feed".
    void Run(Vec3 /*point*/, std::string_view /*icon*/, std::string_view gait) override {
        Shown.push_back("run " + std::string(gait));
        HasArrived = false;
    }
    bool IsReachTarget() const override { return HasArrived; }
};

TEST(WorkerCommands, RunInTurnAndAPauseBeginsTheCurrentOneAnew) {
    StandingFarm farm;
    FarmWorker& worker = AddWorker();
    NotingWorkerView& view = NotingWorkerView::On(worker);
    Node* place = Node::Create("Trough");
    int fed = 0;
    worker.FeedAnimal(place, place, {&worker, [&] { ++fed; }}, false);
    worker.Work();

    // Feeding has two walks, to the place and then up to the animal. Each must still be running
    // after five frames, as only the flag ends it.
    for (int walk = 0; walk < 2; ++walk) {
        RunFrames(5);
        EXPECT_TRUE(worker.IsRunning());
        view.HasArrived = true;
    }
    RunFrames(60);
    worker.Pause();
    RunFrames(120);
    // The feeding starts over: 60 frames before the pause and 80 after it would make 140, yet it
    // ends only between 80 and 90 frames after the resumption.
    worker.Resume(false, true);
    RunFrames(80);
    EXPECT_EQ(fed, 0);
    RunFrames(10);
    EXPECT_EQ(fed, 1);
    EXPECT_TRUE(worker.IsWorking());

    // Work has no end of its own, so pausing shows "idle" and resuming shows "work" once more,
    // which are the last two entries below.
    worker.Pause();
    worker.Resume(false, true);
    EXPECT_THAT(view.Shown, ElementsAre("run ", "run feed", "feed", "idle", "feed", "work", "idle", "work"));
}

TEST(WorkerCommands, ACompletionMayGiveOrdersClearThemOrRemoveTheWorker) {
    struct Case {
        std::function<void(FarmWorker&)> OnArrival;
        std::vector<std::string> Shown;
    };
    // The completion is called from within the queue's own run, so the queue must bear being
    // extended, emptied or destroyed by it. A walk to no place shows no "run", which is why none
    // is listed.
    for (const Case& c : {Case{[](FarmWorker& worker) { worker.Work(); }, {"idle", "work"}},
                          Case{[](FarmWorker& worker) { worker.ClearActiveCommandsQueue(false, false); }, {}},
                          Case{[](FarmWorker& worker) { Staff().DeleteWorker(worker); }, {"idle"}}}) {
        StandingFarm farm;
        FarmWorker& worker = AddWorker();
        // Becomes null when the view is destroyed along with its worker.
        const Ref<NotingWorkerView> view = &NotingWorkerView::On(worker);
        int arrivals = 0;
        // This order is cleared after one frame, and its completion must not be called by the
        // clearing or later.
        worker.MoveTo(nullptr, {&worker, [&] { ADD_FAILURE() << "it was cleared away"; }});
        RunFrames(1);
        worker.ClearActiveCommandsQueue(false, false);
        // The arrival is counted first, because the order given after it may delete the worker.
        worker.MoveTo(nullptr, {&worker, [&] { ++arrivals, c.OnArrival(worker); }});
        RunFrames(6);

        EXPECT_EQ(arrivals, 1);
        // The farm starts with one worker, so a count of 2 means that the added one is still
        // there, and his view must be too.
        EXPECT_EQ(view != nullptr, Staff().WorkersCount() == 2);
        if (view)
            EXPECT_EQ(view->Shown, c.Shown);
    }
}

TEST(Workers, AnySequenceOfAssigningFreeingAndRemovingKeepsAllInStep) {
    ShownFarm farm;
    // The house gives beds for the bakers that are hired on the way.
    PutOnFarm("House_03_medium");
    for (const char* kind : {"Field", "Bakery", "Windmill"})
        PutOnFarm(kind);
    // The fixed seed makes the same sequence come up in each run, so a failing step can be
    // repeated.
    Random dice(12);
    // The upper end of Range is left out, so the size of the list serves as the limit. The list
    // must not be empty.
    const auto any = [&](const auto& list) { return list[dice.Range(0, static_cast<int>(list.size()))]; };

    for (int step = 0; step < 600; ++step) {
        // Building and worker are picked afresh in each step, since the step before may have
        // removed either.
        ProductionObjectBase& building = *any(SceneManager::instance->GetObjectsByType<ProductionObjectBase>());
        FarmWorker& worker = *any(Staff().GetTotalWorkers());
        // Gives 0 to 8, with 0 to 2 all assigning. An action whose further condition does not hold
        // changes nothing in that step.
        const int action = dice.Range(0, 9);
        if (action <= 2) {
            Staff().SetTargetToWorker(building, worker, dice.Range(-1, 2));
        } else if (action == 3) {
            Staff().TrySetWorker(building, false, {}, -1, 0);
        } else if (action == 4) {
            Free(worker);
        } else if (action == 5 && Staff().CanDeleteWorker()) {
            Staff().DeleteWorker(worker);
        } else if (action == 6 && Staff().FreeHouseSlots() > 0) {
            AddWorker("Baker", dice.Range(2, 4), any(std::vector{"Nimble", "Organiser"}));
        } else if (action == 7) {
            worker.Training().UpgradeSkills();
        } else if (action == 8 && building.DataId() == "Bakery") {
            // The reference to the building is dead after this, so nothing later in the step may
            // use it.
            SceneManager::instance->RemoveObject(building);
            PutOnFarm("Bakery");
        }
        // Four steps in five are checked without a frame in between, so the records must agree at
        // once and not only after an update.
        if (step % 5 == 0)
            RunFrames(1);
        // Stops at the first disagreement, as the steps after it would only build on a broken
        // state.
        ASSERT_THAT(WorkerDisagreements(), IsEmpty()) << "step " << step << ", action " << action;
    }
    for (FarmWorker* worker : Staff().GetTotalWorkers())
        Free(*worker);
    // With nobody at work, each place that an Organiser added must have been taken back, however
    // often he was moved, freed or dismissed.
    for (const FarmFactory* factory : SceneManager::instance->GetObjectsByType<FarmFactory>())
        EXPECT_EQ(factory->Slot().TempBonusSlots, 0);
}

TEST(Workers, WhoLosesHisSlotGetsTheNewcomersOrGoesHome) {
    StandingFarm farm;
    ProductionObjectBase &hens = Workplace("Henhouse"), &kitchen = Workplace("EggFabric");
    FarmWorker &herder = Assign(AddWorker("Herder"), hens), &cook = Assign(AddWorker("Cook"), kitchen);
    int releases = 0;
    EventAggregator::instance->OnWorkerReleased.Add(&hens, [&] { ++releases; });

    // Putting the cook where he already works must not count as releasing anybody.
    Assign(cook, kitchen);
    EXPECT_EQ(releases, 0);
    // The cook pushes the herder out, and the herder takes the slot in the kitchen that the cook
    // has just left.
    Assign(cook, hens);
    EXPECT_EQ(kitchen.Worker(), &herder);
    EXPECT_FALSE(Staff().TrySetWorker(hens, false, {}, -1, -1));  // it is full
    EXPECT_TRUE(Staff().TrySetWorker(hens, false, {}, -1, 0));    // the first worker, who has no energy
    // The first worker had no slot to give in exchange, so the cook is left without work.
    EXPECT_TRUE(cook.IsFree());

    // Kept as a number, because the reference to the herder does not outlive the reopening.
    const int herderId = herder.WorkerId();
    // The first saved worker is the one at the hens, so that building must come back empty, while
    // the herder is found again by his id.
    farm.Reopen([](PlayerState& saved) { saved.WorkerState.Workers.erase(saved.WorkerState.Workers.begin()); });
    EXPECT_EQ(Workplace("EggFabric").Worker(), Staff().GetWorker(herderId));
    EXPECT_THAT(Workplace("Henhouse").BuildingWorkerIds(), IsEmpty());
}

TEST(Workers, ADismissalFreesBedAndNameBeforeAnybodyHearsOfIt) {
    StandingFarm farm;
    FarmWorker& worker = Assign(AddWorker(), Workplace("Henhouse"));
    // Name and gender are taken now, because the listener asks for them while the worker is being
    // dismissed.
    const auto isNameFree = [name = worker.NameTerm(), gender = worker.Data().Gender->Type] {
        return std::ranges::count(Staff().Newcomers().GetNamesPool(gender), name) > 0;
    };
    const int beds = Staff().FreeHouseSlots();
    int heard = 0;
    // The listener runs within DeleteWorker, so these checks see the state at the moment of the
    // news: bed free, name back in the pool and workplace empty.
    EventAggregator::instance->OnWorkerCountChanged.Add(&Staff(), [&](int count) {
        heard = count;
        EXPECT_EQ(Staff().FreeHouseSlots(), beds + 1);
        EXPECT_TRUE(isNameFree());
        EXPECT_FALSE(Workplace("Henhouse").HasWorker());
    });
    EXPECT_FALSE(isNameFree());
    Staff().DeleteWorker(worker);
    EXPECT_EQ(heard, 1);
}

TEST(Workers, ANewFarmGetsHerderAndCookOnce) {
    StandingFarm farm;
    HireStartWorkers();
    for (const char* kind : {"Henhouse", "EggFabric"})
        EXPECT_TRUE(Workplace(kind).WorkerHasPerk()) << kind;
    EXPECT_EQ(Staff().FreeHouseSlots(), 0);
    // One of the two hired is dismissed, and the second call must not replace him: 1 from the
    // start + 2 hired - 1 dismissed leaves 2.
    Staff().DeleteWorker(*Staff().GetWorker(1));
    HireStartWorkers();
    EXPECT_EQ(Staff().WorkersCount(), 2);
}

TEST(Workers, OneWhoseLookPerkAndSkillAreLostStillWorks) {
    StandingFarm farm;
    Assign(*Staff().GetWorker(0), Workplace("EggFabric"));
    // The ids that the save now names are not in the content, so loading must cope with each of
    // them and still leave him at his workplace.
    farm.Reopen([](PlayerState& saved) {
        WorkerState& worker = *saved.WorkerState.Workers[0];
        worker.dataId = "Lost";
        worker.Perks = {{"Lost"}};
        worker.Skills = {{"Lost", 4}};
    });
    EXPECT_TRUE(Workplace("EggFabric").HasWorker());
    EXPECT_GT(Staff().GetWorker(0)->Energy().MaxEnergy(), 0);
}

TEST(Workers, ThePortraitShowsHowTheyFeel) {
    StandingFarm farm;
    FarmWorker& worker = AddWorker("Cook");
    EXPECT_THAT(worker.Portrait(), EndsWith("_asleep.png"));
    Assign(worker, Workplace("EggFabric"));
    EXPECT_THAT(worker.Portrait(), EndsWith(worker.WorkerDataId() + ".png"));
    // UpgradeSkills raises the level without asking for a price, so nothing has to be given to the
    // farm first.
    worker.Training().UpgradeSkills();
    EXPECT_THAT(worker.Portrait(), EndsWith("_happy.png"));
}

TEST(Workers, TheDoorstepTurnsWithTheHouse) {
    ShownFarm farm;
    for (const RotationType rotation : {RotationType::Left, RotationType::Right}) {
        const auto& house = dynamic_cast<FarmHouse&>(PutOnFarm("House_01_small", {}, rotation));
        // The spawn point is shifted by 1.5 along both ground axes and then taken through the
        // transform that turns the house. A doorstep that ignored the rotation would miss this
        // point.
        const Vec3 door = house.View()->TurningTransform()->ToWorld(house.WorkerSpawnPoint() - Vec3(1.5f, 0, 1.5f));
        EXPECT_LT(glm::distance(WorkersManager::DoorstepOf(house), door), 0.01f);
    }
}

TEST(WorkerEnergy, CountsInEighthsAndOnlyGemsOrAScriptRefillIt) {
    // Must come before the farm is made, so that its first worker starts with a maximum of 8.
    PatchContent(R"("Worker": [{"Id": "worker_3", "MaxEnergy": 8}])");
    StandingFarm farm;
    FarmWorker& worker = *Staff().GetWorker(0);
    int changes = 0;
    EventAggregator::instance->OnWorkerIsExhaustedChange.Add(&worker, [&] { ++changes; });
    EventAggregator::instance->HandleWorkerStartResting(&worker);
    farm->Time.Advance(std::chrono::seconds(10));
    EXPECT_NEAR(worker.Energy().GetFullRegenTimeLeft(), 57.5f, 0.01f);
    RunFrames(150);
    EXPECT_EQ(changes, 1);

    // Spending a negative amount gives energy: 5.5 from empty reads as 5 when rounded down, with
    // 0.5 of the next section filled.
    worker.Energy().SpendEnergy(-5.5f);
    EXPECT_EQ(worker.Energy().RoundedEnergy(), 5);
    EXPECT_EQ(worker.Energy().GetSectionFillDiff(), 0.5f);
    EXPECT_EQ(worker.RunSpeed(), 4);
    // A click with 2 gems does not fill him up; after 3 more are given, the next one does.
    for (const int gems : {2, 3}) {
        farm.Give(DB::CurrencySettings().HardCurrencyItem.Id, gems);
        EventAggregator::instance->OnSpeedUpRestingClicked.Raise(&worker);
        EXPECT_EQ(worker.Energy().IsEnergyFull(), gems == 3);
    }
    // Far more than the maximum of 8 is spent, and the energy stops at 0 instead of going below.
    worker.Energy().SpendEnergy(100);
    EXPECT_EQ(worker.SaveState().energy, 0);
}

TEST(WorkerSkills, TrainingTakesItsPriceOnlyWhereThereIsSomethingToLearn) {
    struct Case {
        int Level, Coins, Rating;
        TrainingResult Result;
    };
    // The coins are the exact price where training succeeds, so nothing is left over; 149 is one
    // short of 150. At level 2 the rating of 99 is what fails, and level 5 has nothing above it.
    for (const Case& c :
         {Case{1, 150, 0, TrainingResult::Trained}, Case{1, 149, 0, TrainingResult::MissingItems},
          Case{2, 450, 99, TrainingResult::RequirementNotMet}, Case{4, 3000, 500, TrainingResult::Trained},
          Case{5, 9000, 900, TrainingResult::NothingToLearn}}) {
        SCOPED_TRACE(testing::Message() << "level " << c.Level << ", " << c.Coins << " coins");
        StandingFarm farm;
        FarmWorker& worker = AddWorker("Cook", c.Level);
        farm.Give("Coin", c.Coins);
        farm.Give("CityRating", c.Rating);
        // Enough tokens are given in each case, so that only level, coins and rating decide the
        // result.
        farm.Give("FairToken1", 4);
        farm.Give("FairToken2", 2);
        const bool isTrained = c.Result == TrainingResult::Trained;
        EXPECT_EQ(worker.Training().CanLevel(), isTrained);
        EXPECT_EQ(worker.Training().TryTrain(), c.Result);
        EXPECT_EQ(farm.Holds("Coin"), isTrained ? 0 : c.Coins);
        // The bool counts as 1, so the level rises by one exactly when the training succeeded.
        EXPECT_EQ(worker.Skills().front().Level, c.Level + isTrained);
    }
}

TEST(WorkerSkills, RecipesDropsAndPerksComeWithTheLevel) {
    StandingFarm farm;
    ProductionObjectBase& kitchen = Workplace("EggFabric");
    FarmWorker& cook = Assign(AddWorker("Cook", 1, "Nimble"), kitchen);
    EXPECT_FALSE(SkillUtils::HasUniqueRecipes("Waffle"));
    cook.Training().UpgradeSkills();
    EXPECT_TRUE(SkillUtils::HasUniqueRecipes("Waffle"));
    // The cook's recipes belong to his own kind of building, so asking for another gives none.
    EXPECT_THAT(cook.GetUniqueRecipes("Bakery"), IsEmpty());
    // At level 2 only the perk's 0.9 counts. The next two levels multiply it by the skill's
    // factor: 0.83 * 0.9 = 0.747, then 0.75 * 0.9 = 0.675.
    EXPECT_FLOAT_EQ(kitchen.WorkerTimeMod(), 0.9f);
    for (const float skill : {0.83f, 0.75f}) {
        cook.Training().UpgradeSkills();
        EXPECT_FLOAT_EQ(kitchen.WorkerTimeMod(), skill * 0.9f);
    }

    // She is not assigned to a building, yet her drop counts from the moment she has the level.
    FarmWorker& herder = AddWorker("Herder", 1);
    EXPECT_FALSE(SkillUtils::HasUniqueDrop("Nails"));
    herder.Training().UpgradeSkills();
    EXPECT_TRUE(SkillUtils::HasUniqueDrop("Nails"));
}

TEST(WorkerPerks, AddToWhatIsCollectedWhileTheirWorkerStays) {
    using Piles = std::vector<ItemPileState>;
    struct Case {
        std::string Type;
        std::vector<std::string> Values;
        Piles Collected;
    };
    const Piles threeEggs = {{"Egg", 3}};
    // With a true flag the reward is a share of what was collected: 3 eggs * 0.5 = 1.5 adds 1,
    // while milk that was not collected adds nothing. With false it is a plain amount, and a
    // triple cut short is ignored. Money goes by the price of 35: 35 * 0.1 = 3.5 gives 3 coins,
    // and 0.35 is raised to 1.
    for (const Case& c :
         {Case{"AdditionalReward", {"Egg", "0,5", "True"}, {{"Egg", 4}}},
          Case{"AdditionalReward", {"Milk", "2", "false", "Egg", "9"}, {{"Egg", 3}, {"Milk", 2}}},
          Case{"AdditionalReward", {"Milk", "0.5", "true"}, threeEggs},
          Case{"MoneyBonus", {"1", "0.1"}, {{"Egg", 3}, {"Coin", 3}}},
          Case{"MoneyBonus", {"1", "0.01"}, {{"Egg", 3}, {"Coin", 1}}}, Case{"MoneyBonus", {"0", "1"}, threeEggs}}) {
        std::string values;
        // Writes the values as parameters numbered from 0. They stay text, so "0,5" reaches the
        // perk with its comma.
        for (size_t i = 0; i < c.Values.size(); ++i)
            values += fmt::format(R"({}{{"Id": "{}", "Value": "{}"}})", i > 0 ? ", " : "", i, c.Values[i]);
        SCOPED_TRACE(values);
        PatchContent(fmt::format(R"("Item": [{{"Id": "Egg", "SalePrice": 35}}], "WorkerPerk": [{{"Id": "Trial",
            "Type": "{}", "Title": "", "Description": "", "Parameters": [{}]}}])",
                                 c.Type, values));
        StandingFarm farm;
        // Each call starts from a fresh pile of three eggs and lets the building's modifier change
        // it, so a second call shows only what is still attached.
        const auto collect = [&] {
            std::vector<ProductionPileState> piles = {{threeEggs[0]}};
            Workplace("Henhouse").CollectModifier.Raise(piles);
            return Piles(piles.begin(), piles.end());
        };
        FarmWorker& worker = Assign(AddWorker("Cook", 3, "Trial"), Workplace("Henhouse"));
        EXPECT_EQ(collect(), c.Collected);
        Free(worker);
        EXPECT_EQ(collect(), threeEggs);
    }
}

TEST(WorkerPerks, AFactoryGetsAPlaceOrStacks) {
    StandingFarm farm;
    FarmFactory& kitchen = Workplace<FarmFactory>("EggFabric");
    const int places = kitchen.Slot().TotalQueueSlots();
    Assign(AddWorker("Cook", 3, "Organiser"), kitchen);
    EXPECT_EQ(kitchen.Slot().TotalQueueSlots(), places + 1);
    // The stacker takes the organiser's slot, so the extra place must vanish with the organiser.
    FarmWorker& stacker = Assign(AddWorker("Cook", 3, "Stacker"), kitchen);
    EXPECT_EQ(kitchen.Slot().TotalQueueSlots(), places);

    for (int made = 0; made < 10; ++made)
        kitchen.AddToStorageModifier("EggBoiled");
    std::vector<int> stacks;
    std::ranges::transform(kitchen.Table(), std::back_inserter(stacks), &FinishedProductWrapper::Count);
    // Ten eggs lie in five stacks, none higher than three: 3 + 3 + 2 + 1 + 1.
    EXPECT_THAT(stacks, ElementsAre(3, 3, 2, 1, 1));
    Free(stacker);
    // The hook must be empty again once the stacker is gone, or the kitchen would go on stacking.
    EXPECT_FALSE(kitchen.AddToStorageModifier);
}

TEST(WorkerPerks, ADaysFreeSpeedupIsGoneAlsoAfterARestart) {
    StandingFarm farm;
    const auto price = [] { return Workplace("Henhouse").ProcessSpeedupPrice(7); };
    Assign(AddWorker("Herder", 3, "Sprinter"), Workplace("Henhouse"));
    // A speedup made while everything is free does not use up the day's free one, so the price is
    // still 0 in the second round. The speedup of that round does use it up.
    for (const bool allFree : {true, false}) {
        EXPECT_EQ(price(), 0);
        SpeedupManager::instance->AllFree = allFree;
        Workplace("Henhouse").AfterSpeedupModifier.Raise();
    }
    farm.Reopen();
    // The full price of 7 shows that the use was saved, and after 24 hours the free speedup is
    // back.
    EXPECT_EQ(price(), 7);
    farm->Time.Advance(std::chrono::hours(24));
    EXPECT_EQ(price(), 0);
}

}  // namespace
}  // namespace tests
