/*
 * Tests a factory's life from queueing a recipe to collecting the goods, mostly on a kitchen that
 * boils eggs of 30 seconds. A task pays its ingredients when it is queued, runs while a worker is
 * there, and puts its product on a table that can fill up and block the rest. Time is moved by
 * hand, in steps, in one leap or across a save and reload, and the tests compare boiled eggs,
 * taken places and time left.
 */
#include "game/core/EventAggregator.h"
#include "game/people/workers/WorkersManager.h"
#include "game/player/save/SaveFormat.h"
#include "tests/game/production/WorkingFarm.h"
#include "tests/support/PatchedContent.h"

namespace tests {
namespace {

using namespace std::chrono_literals;
using enum ProductionResult;

/// A kitchen with a worker, so many things on its table of six, and so many eggs of 30 seconds in its queue.
struct BoilingEggs : WorkingFarm {
    explicit BoilingEggs(int queued, int onTable = 0) {
        // A new kitchen takes two tasks, too few for the four eggs that some tests queue.
        Kitchen().BuildingState().Slot.CurrentQueueSlots = 6;
        for (int place = 0; place < onTable; ++place)
            Kitchen().DefaultProductionAdd("Popcorn");
        Staff(Kitchen());
        // Each task takes its egg when it is queued, so the storage has no egg left when a test
        // begins.
        Give("Egg", queued);
        for (int egg = 0; egg < queued; ++egg)
            EXPECT_EQ(Kitchen().TryQueue(RecipeFor("EggBoiled")), Done);
    }
    static int Boiled() { return std::ranges::count(Kitchen().FinishedProducts(), "EggBoiled"); }
};

// The cases also fix which refusal wins: a full queue is reported before a missing egg, and a
// level too low before missing ingredients.
TEST(Factory, TakesTheIngredientsOnlyOfWhatItQueues) {
    struct Case {
        const char* Item;
        int Level, Eggs, Queued;
        ProductionResult Result;
    };
    for (const Case& c : {Case{"EggBoiled", 1, 1, 1, Done}, Case{"EggBoiled", 1, 1, 2, QueueFull},
                          Case{"EggBoiled", 1, 0, 2, QueueFull}, Case{"EggBoiled", 1, 0, 0, MissingItems},
                          Case{"Pancakes", 5, 2, 0, MissingItems}, Case{"Pancakes", 4, 2, 0, LevelTooLow},
                          Case{"Bread", 5, 2, 0, NotMadeHere}}) {
        SCOPED_TRACE(NameOf(c.Result));
        WorkingFarm farm;
        farm->State.LevelManagerState.Level = c.Level;
        farm.Give("Flour", 1);
        // The tasks queued beforehand use up their own eggs, so exactly c.Eggs are left for the
        // attempt that is tested. In the first case that is one egg, which ends at zero while the
        // taken places go from 1 to 2.
        farm.Give("Egg", c.Eggs + c.Queued);
        for (int queued = 0; queued < c.Queued; ++queued)
            farm.Kitchen().TryQueue(RecipeFor("EggBoiled"));

        EXPECT_EQ(farm.Kitchen().TryQueue(RecipeFor(c.Item)), c.Result);
        EXPECT_EQ(farm.Kitchen().Slot().TakenSlots(), c.Queued + (c.Result == Done));
        EXPECT_EQ(farm.Holds("Egg"), c.Eggs - (c.Result == Done));
        EXPECT_EQ(farm.Holds("Flour"), 1);
    }
}

// With the quotes, just the recipe's full name matches: the two waiting eggs come back and the
// boiling one stays. Without them, the item's name is lost too, also inside the recipe's name, so
// the boiling egg is paid back as well and no place stays taken.
TEST(Factory, GivesBackWhatWasPaidForARecipeThatTheContentHasLost) {
    // One egg is boiling, and two wait. Whoever finds no such recipe or item under its name has lost it.
    for (const auto& [lost, eggsBack] : {std::pair("\"Recipe_EggBoiled\"", 2), {"EggBoiled", 3}}) {
        SCOPED_TRACE(lost);
        BoilingEggs farm(3);
        farm.Reopen([lost = std::string(lost)](PlayerState& saved) {
            std::string json = SaveFormat::ToJson(saved);
            // The replacement never contains the searched text, so searching on from the same
            // position comes to an end. The quotes are put back to keep the JSON valid.
            for (size_t at = 0; (at = json.find(lost, at)) != json.npos;)
                json.replace(at, lost.size(), lost.front() == '"' ? "\"Gone\"" : "Gone");
            saved = SaveFormat::FromJson(json);
        });
        EXPECT_EQ(farm.Holds("Egg"), eggsBack);
        EXPECT_EQ(farm.Kitchen().Slot().TakenSlots(), 3 - eggsBack);
    }
}

// Four eggs in 105 seconds: three are done after 90, and the fourth has 15 of its 30 seconds left.
// With five things on the table, the first egg takes the last place. The second still boils to the
// end, but then waits with 0 seconds left and keeps its place in the queue, so three stay taken.
TEST(Factory, TheSameTimeGivesTheSameGoodsWatchedOrAway) {
    struct Case {
        int OnTable;
        std::chrono::seconds Time;
        int Boiled, Taken;
        float TimeLeft;
    };
    for (const Case& c : {Case{0, 29s, 0, 4, 1}, Case{0, 60s, 2, 2, 30}, Case{0, 105s, 3, 1, 15},
                          Case{0, 120s, 4, 0, 0}, Case{5, 45s, 1, 3, 15}, Case{5, 105s, 1, 3, 0}}) {
        for (const std::string_view how : {"watched", "put aside", "closed"}) {
            SCOPED_TRACE(testing::Message() << c.Time.count() << " s " << how << ", table " << c.OnTable);
            BoilingEggs farm(4, c.OnTable);
            if (how == "watched") {
                // Eight short steps must add up to the same as one leap; 105 seconds become steps
                // of 13.125.
                for (int eighth = 0; eighth < 8; ++eighth)
                    farm.Pass(std::chrono::milliseconds(c.Time) / 8);
            } else if (how == "put aside") {
                farm.Pass(c.Time);
            } else {
                // Here the clock moves without the farm being run, so loading has to catch up on
                // the whole time.
                farm->Time.Advance(c.Time);
                farm.Reopen();
            }
            EXPECT_EQ(farm.Boiled(), c.Boiled);
            EXPECT_EQ(farm.Kitchen().Slot().TakenSlots(), c.Taken);
            EXPECT_NEAR(farm.Kitchen().TimeLeft(), c.TimeLeft, 0.01);
        }
    }
}

// The first egg is done after 30 seconds and finds no place on the table. Emptying the table lets
// it out and starts the second, which after 10 seconds has 20 left: none of the three hours counts
// for it. The blockage is reported once when it begins and once when it ends, not again in each
// hour.
TEST(Factory, AFullTableBlocksAndTheWaitIsNoHeadStart) {
    BoilingEggs farm(2, 6);
    std::vector<bool> told;
    EventAggregator::instance->OnBlockedStatusChanged.Add(&farm.Kitchen(),
                                                          [&](FarmFactory*, bool blocked) { told.push_back(blocked); });
    for (int hour = 0; hour < 3; ++hour)
        farm.Pass(1h);
    EXPECT_FALSE(farm.Kitchen().IsProducing());

    EXPECT_TRUE(farm.Kitchen().TryCollectAll());
    farm.Pass(10s);
    EXPECT_EQ(farm.Boiled(), 1);
    EXPECT_NEAR(farm.Kitchen().TimeLeft(), 20, 0.01);
    EXPECT_THAT(told, testing::ElementsAre(true, false));
}

// The same blockage, but a faster cook comes and goes in the meantime. Changing workers
// recalculates the time left, which must not turn the hours of waiting into progress: the second
// egg still begins at the plain worker's full 30 seconds.
TEST(Factory, AChangeOfWorkersMakesNoHeadStartOfABlockage) {
    BoilingEggs farm(3, 6);
    FarmWorker& plain = *farm.Kitchen().Worker();
    WorkersManager::instance->SetWorkerFree(farm.Kitchen(), plain);
    FarmWorker& cook = Assign(AddWorker("Cook", 4), farm.Kitchen());
    farm.Pass(3h);
    WorkersManager::instance->SetWorkerFree(farm.Kitchen(), cook);
    Assign(plain, farm.Kitchen());

    EXPECT_TRUE(farm.Kitchen().TryCollectAll());
    farm.Pass(10s);
    EXPECT_EQ(farm.Boiled(), 1);
    EXPECT_NEAR(farm.Kitchen().TimeLeft(), 20, 0.01);
}

TEST(Factory, RunsOnlyWithAWorkerAndAtHisPace) {
    BoilingEggs farm(2);
    RunSeconds(1.5f);
    EXPECT_TRUE(farm.Kitchen().Worker()->IsWorking());
    // Together with the 1.5 seconds of frames this makes 10 of the egg's 30 seconds. The 20 that
    // remain must survive an hour without a worker and a reload.
    farm.Pass(8500ms);
    WorkersManager::instance->DeleteWorker(*farm.Kitchen().Worker());
    farm.Pass(1h);
    farm.Reopen();
    EXPECT_NEAR(farm.Kitchen().TimeLeft(), 20, 0.1);

    const FarmWorker& cook = Assign(AddWorker("Cook", 4), farm.Kitchen());
    // This cook needs three quarters of the time, and that also applies to an egg already begun:
    // 20 seconds become 15. The second egg takes 22.5, so it is done after 37.5.
    EXPECT_NEAR(farm.Kitchen().TimeLeft(), 15, 0.1);
    EXPECT_NEAR(farm.Kitchen().GetProductionTimes().at("EggBoiled").at(1), 37.5, 0.1);
    farm.Pass(38s);
    RunSeconds(0.5f);
    EXPECT_EQ(farm.Boiled(), 2);
    EXPECT_FALSE(cook.IsWorking());
}

// Both places with milk come before the cheese that lies between them, and a stack is never split.
// With space for 3, one milk fits and the stack of three does not; collecting stops there,
// although the cheese would still fit. Taking a part already counts as Done.
TEST(Factory, CollectsKindByKindWhatFits) {
    struct Case {
        int Space, Milk, Cheese;
        ProductionResult Result;
    };
    // The second milk is a stack of three.
    for (const Case& c : {Case{0, 0, 0, StorageFull}, Case{3, 1, 0, Done}, Case{4, 4, 0, Done}, Case{5, 4, 1, Done}}) {
        SCOPED_TRACE(c.Space);
        WorkingFarm farm;
        for (const char* id : {"Milk", "Cheese", "Milk"})
            farm.Kitchen().DefaultProductionAdd(id);
        farm.Kitchen().BuildingState().ProductWrappers[2].Count = 3;
        farm.LeaveSpaceFor(c.Space);

        EXPECT_EQ(farm.Kitchen().TryCollect(-1).Result, NothingReady);
        EXPECT_EQ(farm.Kitchen().TryCollectAll().Result, c.Result);
        EXPECT_EQ(farm.Holds("Milk"), c.Milk);
        EXPECT_EQ(farm.Holds("Cheese"), c.Cheese);
        const GameData& documents = DB::instance->GameData;
        EXPECT_EQ(farm.Holds("Experience"), c.Milk * documents.GetItem("Milk").RewardExp +
                                                c.Cheese * documents.GetItem("Cheese").RewardExp);
    }
}

// Two crates of four eggs share one place and are unpacked together: space for 7 takes nothing and
// leaves the place as it was, space for 8 takes both.
TEST(Factory, EachStackItemOfAPlaceIsUnpacked) {
    PatchContent(R"("Item": {"Crate": {"Type": "Stack", "StackPile": {"Id": 990001, "Item": "Egg", "Count": 4}}})");
    WorkingFarm farm;
    farm.Kitchen().DefaultProductionAdd("Crate");
    farm.Kitchen().BuildingState().ProductWrappers[0].Count = 2;
    for (const int space : {7, 8}) {
        farm.LeaveSpaceFor(space);
        farm.Kitchen().TryCollect(0);
        EXPECT_EQ(farm.Holds("Egg"), space == 8 ? 8 : 0);
    }
}

TEST(Factory, ATaskEndsEarlyForGemsOrForItsIngredients) {
    BoilingEggs farm(3);
    farm.LeaveSpaceFor(0);
    EXPECT_EQ(farm.Kitchen().TrySpeedup().Result, CannotPay);
    // Exactly the price is given, so the zero below shows that five seconds later the same amount
    // is charged. The egg reaches the storage although there is no space, and the next one starts
    // with its full 30 seconds.
    farm.Give("Boost", farm.Kitchen().SpeedupPrice());
    farm.Pass(5s);
    EXPECT_TRUE(farm.Kitchen().TrySpeedup());
    EXPECT_EQ(farm.Holds("EggBoiled"), 1);
    EXPECT_EQ(farm.Holds("Boost"), 0);
    EXPECT_NEAR(farm.Kitchen().TimeLeft(), 30, 0.01);

    // With this flag set, the two remaining eggs arrive in the storage after their minute without
    // being collected or paid for.
    ProductionManager::instance->IsProductionTimersLocked = true;
    farm.Pass(1min);
    EXPECT_EQ(farm.Holds("EggBoiled"), 3);
    EXPECT_EQ(farm.Kitchen().TrySpeedup().Result, NotRunning);

    farm.Give("Corn", 3);
    farm.Kitchen().TryQueue(RecipeFor("Popcorn"));
    EXPECT_EQ(farm.Kitchen().TryCancelTask(), Done);
    EXPECT_EQ(farm.Holds("Corn"), 3);
}

// The four places cost 5, 10, 20 and 35. An index past the end of the prices gives the last one.
TEST(Factory, PlacesGetDearerUntilNoneIsLeft) {
    WorkingFarm farm;
    farm.Give("Boost", 100);
    for (const int left : {95, 85, 65, 30}) {
        EXPECT_EQ(farm.Kitchen().TryBuySlot(), Done);
        EXPECT_EQ(farm.Holds("Boost"), left);
    }
    EXPECT_EQ(farm.Kitchen().TryBuySlot(), SoldOut);
    EXPECT_EQ(ProductionManager::instance->GetQueueSlotCost(0), 5);
    EXPECT_EQ(ProductionManager::instance->GetQueueSlotCost(99), 35);
}

// Unknown goods are planted on the table, in the running task and at the head of the queue.
// Loading drops them at no cost of time: the one real egg that was waiting is done after exactly
// 30 seconds.
TEST(Factory, WhatTheContentHasLostDoesNotStopIt) {
    BoilingEggs farm(2);
    FarmFactoryState& state = farm.Kitchen().BuildingState();
    state.ProductWrappers = {{1, "Nectar"}, {1, "Popcorn"}};
    state.Slot.CurrentTask()->DataId = "Nectar";
    state.Slot.Queue.insert(state.Slot.Queue.begin(), "Recipe_Nectar");
    farm.Reopen();
    farm.Pass(30s);
    EXPECT_THAT(farm.Kitchen().BuildingState().FinishedProducts, testing::ElementsAre("Popcorn", "EggBoiled"));
    EXPECT_TRUE(farm.Kitchen().TryCollectAll());
    EXPECT_EQ(farm.Holds("Popcorn") + farm.Holds("EggBoiled"), 2);
}

}  // namespace
}  // namespace tests
