#include <gtest/gtest.h>

#include "game/configuration/documents/Trucks.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/LevelManager.h"
#include "game/orders/trucks/SalesTruckManager.h"
#include "game/orders/trucks/TruckVisual.h"
#include "tests/support/PatchedContent.h"
#include "tests/support/ShownFarm.h"
#include "tests/support/StandingFarm.h"

namespace tests {
namespace {

using namespace std::chrono_literals;
using enum SalesStatus;

SalesTruckManager& Trucks() {
    return *SalesTruckManager::instance;
}

/// A farm at the trucks' level. The first truck asks for 3 eggs and 2 wheat, which are there, and brings nails and
/// coins.
struct TruckFarm : StandingFarm {
    TruckFarm() : StandingFarm(5) {
        Own<RequestState> request = Make<RequestState>();
        request->RequestItems = {{"Egg", 3}, {"Wheat", 2}};
        request->RequestExps = {7, 4};
        request->RewardItems = {{"Nails", 5}, {"Coin", 5}};
        Trucks().CreateNewRequest(0, std::move(request));
        Give("Egg", 3);
        Give("Wheat", 2);
    }

    static void Load() {
        Trucks().TryFillBox(0, 0);
        Trucks().TryFillBox(0, 1);
    }
    void DriveFor(int seconds) {
        Trucks().SendToTown(0);
        Trucks().Truck(0).RoadTime.SetTarget(static_cast<float>(seconds));
    }
};

}  // namespace

TEST(Trucks, OpenAtTheirLevelAndShareTheStartRequests) {
    StandingFarm farm(4);
    EXPECT_TRUE(Trucks().IsSalesTruckLocked());
    InventoryManager::instance->Put(InventoryManager::Experience(), LevelManager::instance->MissingExperience());
    EXPECT_FALSE(Trucks().IsSalesTruckLocked());

    EXPECT_EQ(Trucks().TryUnlock(2, true), OrderResult::Done);
    EXPECT_EQ(Trucks().TryUnlock(2, true), OrderResult::SoldOut);
    EXPECT_EQ(Trucks().BoughtTrucksCount(), 1);
    EXPECT_EQ(Trucks().GetRequest(2)->RewardItems,
              ItemPileState::Create(DB::instance->GameData.GetTruckStartRequest(2).Drop));

    const int price = SalesTruckManager::UnlockCost(1).Count;
    farm.Give("Coin", price - 1);
    EXPECT_EQ(Trucks().TryUnlock(1, false), OrderResult::CannotPay);
    EXPECT_EQ(Trucks().GetStatus(1), Locked);
    farm.Give("Coin", price + 1);
    EXPECT_EQ(Trucks().TryUnlock(1, false), OrderResult::Done);
    EXPECT_EQ(farm.Holds("Coin"), 1);
    EXPECT_TRUE(Trucks().GetRequest(1)->CanDecline) << "the start requests are used up";
}

TEST(Trucks, OweTheStartRequestThatALessonHasReplaced) {
    StandingFarm farm(5);
    const std::vector<ItemPileState> planned = Trucks().GetRequest(0)->RequestItems;
    for (int lesson = 0; lesson < 2; ++lesson)
        Trucks().CreateNewRequest(0, Make<RequestState>());
    Trucks().CreateNewRequest(0);
    EXPECT_EQ(Trucks().GetRequest(0)->RequestItems, planned);
}

TEST(Trucks, PayEachBoxOnceAndLeaveASecondAfterTheLast) {
    TruckFarm farm;
    const int coins = farm.Holds("Coin");
    farm.Give("Egg", 7);
    farm.Give("Wheat", 1);
    farm.Load();
    farm.Load();
    EXPECT_EQ(farm.Holds("Egg"), 4);
    EXPECT_EQ(farm.Holds("Wheat"), 1);
    EXPECT_EQ(LevelManager::instance->Experience(), 7);
    EXPECT_EQ(farm.Holds("Coin") - coins, DB::instance->GameData.GetTruckRequestData("Egg").Reward[0].Count);
    EXPECT_EQ(Trucks().TryEmptyBox(0, 0).Result, OrderResult::NothingThere) << "a loaded box holds no reward yet";
    EXPECT_FALSE(Trucks().CanLoadAny());
    EXPECT_EQ(Trucks().TryFillBox(0, 1).Result, OrderResult::MissingItems);

    farm.Give("Wheat", 2);
    farm.Load();
    RunQuarters(3);
    EXPECT_EQ(Trucks().GetStatus(0), Waiting);
    RunQuarters(2);
    EXPECT_EQ(Trucks().GetStatus(0), OnRoad);
    EXPECT_EQ(Trucks().TimesSent(), 1);
}

TEST(Trucks, LeaveAndComeBackThoughTheGameIsClosed) {
    TruckFarm farm;
    farm.Load();
    farm.Reopen();
    RunQuarters(5);
    EXPECT_EQ(Trucks().GetStatus(0), OnRoad);

    farm->Time.Advance(1h);
    farm.Reopen();
    RunQuarters(3);
    EXPECT_EQ(Trucks().FullBoxesAmount(), 2);
    EXPECT_EQ(Trucks().GetNearestArrival(), -1);
}

TEST(Trucks, AreUnloadedIntoWhatRoomThereIs) {
    TruckFarm farm;
    farm.DriveFor(0);
    RunQuarters(3);
    farm.Give("Nails", 0);
    farm.Give("Egg", 3 + InventoryManager::instance->FreeSpace() - 4);
    const int coins = farm.Holds("Coin");

    EXPECT_EQ(Trucks().TryEmptyBox(0, 0).Result, OrderResult::StorageFull);
    EXPECT_EQ(Trucks().TryEmptyBox(0, 1).Piles, (std::vector<ItemPileState>{{"Coin", 5}}));
    Trucks().TryFillBox(0, 1);
    EXPECT_EQ(Trucks().TryEmptyBox(0, 1).Result, OrderResult::NothingThere)
        << "an emptied box cannot be filled for a second reward";
    EXPECT_EQ(farm.Holds("Coin"), coins + 5);

    farm.Give("Egg", farm.Holds("Egg") - 1);
    EXPECT_TRUE(Trucks().TryEmptyBox(0, 0));
    EXPECT_EQ(farm.Holds("Nails"), 5);
    EXPECT_EQ(Trucks().GetStatus(0), Waiting);
    EXPECT_TRUE(Trucks().GetBoxCount(0) > 0 && Trucks().AllBoxesEmpty(0));
}

TEST(Trucks, DriveByTheLastDelayForEver) {
    PatchContent(R"("SalesConfiguration": [{"Id": "Trucks", "Delays": [
        {"Id": 1, "MinDelay": "00:00:20", "MaxDelay": "00:00:20"}, {"Id": 2}, {"Id": 3},
        {"Id": 4, "MinDelay": "00:01:03", "MaxDelay": "00:01:00"}]}])");
    TruckFarm farm;
    EXPECT_EQ(Trucks().GetTimeToDrive(), 20);
    farm->State.SalesTruckState.timesSent = 9;
    std::set<float> times;
    for (int i = 0; i < 100; ++i)
        times.insert(Trucks().GetTimeToDrive());
    EXPECT_EQ(times, (std::set<float>{60, 61, 62}));
}

TEST(Trucks, ComeSoonerForGemsOrAVideo) {
    struct Case {
        const char* Name;
        void (*Shorten)();
        int Gems, Minutes, MinutesLeft;
        std::optional<TruckArrivedType> Arrival;
    };
    const auto pay = [] { Trucks().TrySpeedup(0); };
    const auto watch = [] { Trucks().SkipByVideoAd(0); };
    for (const Case& c : {Case{"paid", pay, 99, 10, 0, TruckArrivedType::Paid}, Case{"too dear", pay, 0, 10, 10},
                          Case{"a video skips all", watch, 0, 10, 0, TruckArrivedType::Ad},
                          Case{"a video skips half an hour", watch, 0, 50, 20}}) {
        SCOPED_TRACE(c.Name);
        TruckFarm farm;
        std::optional<TruckArrivedType> arrival;
        EventAggregator::instance->OnSalesTruckArrived.Add(&Trucks(),
                                                           [&](int, TruckArrivedType type) { arrival = type; });
        farm.Give("Boost", c.Gems);
        farm.DriveFor(c.Minutes * 60);
        c.Shorten();
        EXPECT_EQ(arrival, c.Arrival);
        EXPECT_NEAR(Trucks().GetTimeLeft(0), c.MinutesLeft * 60, 1);
        EXPECT_EQ(farm.Holds("Boost") < c.Gems, c.Arrival == TruckArrivedType::Paid);
    }
}

TEST(Trucks, NeverStandWithNothingToDo) {
    const std::pair<const char*, void (*)(SalesTruckState&)> cases[] = {
        {"no request", [](SalesTruckState& truck) { truck.CurrentRequest.Reset(); }},
        {"no boxes", [](SalesTruckState& truck) { truck.CurrentRequest->RequestItems.clear(); }},
        {"an unknown item", [](SalesTruckState& truck) { truck.CurrentRequest->RequestItems[0].ItemName = "Gone"; }},
        {"back without a reward", [](SalesTruckState& truck) { truck.Status = Arrived; }},
    };
    for (const auto& [name, spoil] : cases) {
        SCOPED_TRACE(name);
        TruckFarm farm;
        spoil(Trucks().Truck(0));
        RunQuarters(8);
        ASSERT_EQ(Trucks().GetStatus(0), Waiting);
        ASSERT_GT(Trucks().GetBoxCount(0), 0);
        EXPECT_TRUE(Trucks().GetRequest(0)->RequestItems[0].Item());
    }
}

TEST(TruckYard, ShowsTheCarsThatAreAtHome) {
    PlayerState saved = ShownFarm::NewGame();
    saved.LevelManagerState.Level = 5;
    ShownFarm farm(std::move(saved));
    const auto& yard = dynamic_cast<TruckVisual&>(*SceneManager::instance->GetObjectViewById(5005));
    const auto sees = [&](std::string_view name, std::string_view part) {
        return yard.FindRecursive(name)->FindDeep(part)->IsActive();
    };
    RunFrames(2);
    EXPECT_TRUE(yard.HasVisuallyArrived()) << "it doesn't drive in at each start";
    EXPECT_TRUE(sees("Car0", "Car") && sees("Vazezazi", "Figure") && !sees("Car1", "Car"));

    Trucks().SendToTown(0);
    RunSeconds(10);
    EXPECT_FALSE(sees("Car0", "Car") || sees("Vazezazi", "Figure"));

    farm.Time.Advance(1h);
    RunSeconds(2);
    EXPECT_TRUE(sees("Car0", "Car") && !yard.HasVisuallyArrived());
    RunSeconds(4);
    EXPECT_TRUE(yard.HasVisuallyArrived());

    Trucks().TryUnlock(1, true);
    Trucks().TryUnlock(2, true);
    RunSeconds(2);
    EXPECT_TRUE(sees("Car1", "Car") && !sees("Car2", "Car")) << "two that are due together keep their distance";
    RunSeconds(2);
    EXPECT_TRUE(sees("Car2", "Car"));
}

}  // namespace tests
