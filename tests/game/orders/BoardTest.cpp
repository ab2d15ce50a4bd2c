#include "game/configuration/DB.h"
#include "game/configuration/documents/Orders.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/LevelManager.h"
#include "game/orders/board/BoardRequestsManager.h"
#include "game/scripting/LuaExtension.h"
#include "tests/support/PatchedContent.h"
#include "tests/support/StandingFarm.h"

namespace tests {
namespace {

using namespace std::chrono_literals;
using Goods = std::vector<ItemPileState>;

BoardRequestsManager& Board() {
    return *BoardRequestsManager::instance;
}

/// Puts an order that pays 7 coins in the place of the slot's.
RequestSlot& Pin(Goods asked, int number = 0) {
    auto order = Make<RequestState>();
    order->RequestItems = std::move(asked);
    order->RewardItems = {{"Coin", 7}};
    order->DeclineCooldown = 120;
    RequestSlot& slot = *Board().GetSlot(number);
    Board().SetRequestToSlot(slot, std::move(order));
    return slot;
}

void DeliverSome(int orders) {
    for (int i = 0; i < orders; ++i)
        ASSERT_TRUE(Board().TryCompleteRequest(Pin({})));
}

/// Leads past the two fixed orders, so that each open slot has a generated one.
void SkipFirstOrders(StandingFarm& farm) {
    farm.Reopen([](PlayerState& saved) {
        saved.requestManagerState.RequestSlots.clear();
        saved.requestManagerState.CompletedRequestCount = 2;
        saved.requestManagerState.GeneratedOrders = {{"OrderTutorial01", 1}, {"OrderTutorial02", 1}};
    });
}

TEST(Board, TwoFixedOrdersComeOnceEachAndThenMoreSlotsOpen) {
    StandingFarm farm;
    int changes = 0;
    EventAggregator::instance->OnAvailableRequestSlotChange.Add(&Board(), [&] { ++changes; });
    farm.Give("EggBoiled", 4);
    for (const char* id : {"OrderTutorial01", "OrderTutorial02"}) {
        EXPECT_TRUE(Board().HasRequest(id));
        EXPECT_EQ(Board().GetAvailableRequestsCount(), 1);
        EXPECT_FALSE(Board().GetSlot(0)->Request->CanDecline);
        EXPECT_TRUE(Board().TryCompleteRequest(*Board().GetSlot(0)));
        EXPECT_FALSE(Board().HasRequest(id));
    }
    EXPECT_EQ(LevelManager::instance->CurrentLevel(), 2);
    EXPECT_EQ(Board().GetAvailableRequestsCount(), 3);
    EXPECT_EQ(changes, 1);
    EXPECT_TRUE(LuaExtension::IsTrue(
        "ordersCount('created') == 5 and ordersCount('completed') == 2 and ordersCount('Created') == 0"));
}

TEST(Board, AnOrderIsDeliveredWholeOrNotAtAll) {
    struct Case {
        Goods Asked;
        int Fullness;
        bool IsDelivered;
        int EggsLeft;
    };
    for (const Case& c :
         {Case{{{"Egg", 4}, {"Wheat", 5}}, 100, true, 0}, Case{{{"Egg", 10}, {"Wheat", 5}}, 60, false, 4},
          Case{{{"Egg", 1}, {"Wheat", 6}}, 85, false, 4}, Case{{{"Egg", 3}, {"Egg", 2}}, 100, false, 4},
          Case{{{"Egg", 1}, {"Egg", 2}}, 100, true, 1}}) {
        SCOPED_TRACE(testing::Message() << c.Asked[0].Count << " and " << c.Asked[1].Count);
        StandingFarm farm;
        farm.Give("Egg", 4);
        farm.Give("Wheat", 5);
        farm.Give("Coin", 0);
        RequestSlot& slot = Pin(c.Asked);
        EXPECT_EQ(Board().FullnessRequest(*slot.Request), c.Fullness);
        EXPECT_EQ(Board().GetCompletableRequestsCount(), c.IsDelivered);

        bool isTold = false;
        EventAggregator::instance->OnRequestCompleted.Add(&Board(), [&] { isTold = true; });
        const OrderReward reward = Board().TryCompleteRequest(slot);
        EXPECT_EQ(reward.Result, c.IsDelivered ? OrderResult::Done : OrderResult::MissingItems);
        EXPECT_EQ(reward.Piles, c.IsDelivered ? Goods({{"Coin", 7}}) : Goods());
        EXPECT_EQ(isTold, c.IsDelivered);
        EXPECT_EQ(farm.Holds("Egg"), c.EggsLeft);
        EXPECT_EQ(farm.Holds("Coin"), c.IsDelivered ? 7 : 0);
        EXPECT_EQ(Board().CurrentProgressScore(), c.IsDelivered);
    }
}

TEST(Board, ARemovedOrdersSlotWaitsAlsoWhileTheGameIsClosed) {
    StandingFarm farm;
    SkipFirstOrders(farm);
    Goods removed;
    EventAggregator::instance->OnRequestCancel.Add(&Board(),
                                                   [&](RequestState* order) { removed = order->RequestItems; });
    RequestSlot& slot = Pin({{"Egg", 4}});
    slot.Request->CanDecline = false;
    EXPECT_EQ(Board().HandleRequestCancelled(slot, true), OrderResult::MustStay);
    slot.Request->CanDecline = true;
    EXPECT_EQ(Board().HandleRequestCancelled(slot, true), OrderResult::Done);
    EXPECT_EQ(removed, (Goods{{"Egg", 4}}));
    EXPECT_EQ(Board().TryCompleteRequest(slot).Result, OrderResult::NothingThere);

    const Goods neighbouring = Board().GetSlot(1)->Request->RequestItems;
    farm->Time.Advance(118s);
    farm.Reopen();
    RunSeconds(1);
    EXPECT_FALSE(Board().GetSlot(0)->Request);
    RunSeconds(2);
    EXPECT_TRUE(Board().GetSlot(0)->Request);
    EXPECT_EQ(Board().GetSlot(1)->Request->RequestItems, neighbouring);
}

TEST(Board, EachSavedOrderIsANeighbours) {
    struct Case {
        const char* Saved;
        bool IsKept;
    };
    for (const Case& c : {Case{"", false}, Case{"worker_who_left", false}, Case{"worker_3", true}}) {
        SCOPED_TRACE(c.Saved);
        StandingFarm farm;
        farm.Reopen(
            [&](PlayerState& saved) { saved.requestManagerState.RequestSlots[0]->Request->Requester = c.Saved; });
        const std::string& requester = Board().GetSlot(0)->Request->Requester;
        EXPECT_TRUE(DB::instance->GameData.FindWorker(requester)) << requester;
        EXPECT_EQ(requester == c.Saved, c.IsKept);
    }
}

TEST(Board, AnOrderForAGoodThatIsNoMoreMakesWay) {
    StandingFarm farm;
    SkipFirstOrders(farm);
    const Goods neighbouring = Board().GetSlot(1)->Request->RequestItems;
    farm.Reopen([](PlayerState& saved) {
        saved.requestManagerState.RequestSlots[0]->Request->RequestItems = {{"Egg", 1}, {"Rhubarb", 1}};
    });
    for (const ItemPileState& pile : Board().GetSlot(0)->Request->RequestItems)
        EXPECT_TRUE(pile.Item()) << pile.ItemName;
    EXPECT_EQ(Board().GetSlot(1)->Request->RequestItems, neighbouring);
}

TEST(Board, AWaitCanBeSkipped) {
    StandingFarm farm;
    SkipFirstOrders(farm);
    RequestSlot& slot = *Board().GetSlot(0);
    EXPECT_EQ(Board().TrySkipWait(slot), OrderResult::NotWaiting);
    slot.SetWaiting(120);
    farm.Give("Boost", 0);
    EXPECT_EQ(Board().TrySkipWait(slot), OrderResult::CannotPay);
    EXPECT_FALSE(slot.Request);
    farm.Give("Boost", 99);
    EXPECT_EQ(Board().TrySkipWait(slot), OrderResult::Done);
    EXPECT_TRUE(slot.Request);
    EXPECT_LT(farm.Holds("Boost"), 99);

    slot.SetWaiting(120);
    LuaExtension::TryRun("spawnCustomer() updateOrderBoard()");
    EXPECT_TRUE(slot.Request);
}

TEST(Board, ASlotThatNoOrderFitsIsQuietAndOneThatWasLostStaysLocked) {
    StandingFarm farm;
    const int slots = std::ssize(Board().State().RequestSlots);
    farm.Reopen([](PlayerState& saved) {
        auto& slots = saved.requestManagerState.RequestSlots;
        slots.front()->SetWaiting(0);  // its one fixed order is used up
        slots.emplace_back(Make<RequestSlot>())->Available = true;
    });
    EventAggregator::instance->OnNewBoardRequest.Add(&Board(), [] { ADD_FAILURE(); });
    RunSeconds(2);
    EXPECT_EQ(Board().CreatedRequests(), 1);
    EXPECT_FALSE(Board().GetSlot(slots)->Available);
    EXPECT_FALSE(Board().GetSlot(slots + 1));
    EXPECT_FALSE(Board().GetSlot(-1));
}

TEST(Board, OrdersForVideosGoTogetherAndDoNotOutliveTheGame) {
    StandingFarm farm;
    SkipFirstOrders(farm);
    const auto pinTwoVideos = [] {
        for (const int number : {0, 2})
            Board().SetRequestToSlot(*Board().GetSlot(number), Make<AdRequest>());
    };
    pinTwoVideos();
    EXPECT_EQ(Board().GetAvailableRequestsCount(), 1);
    EXPECT_EQ(Board().GetCompletableRequestsCount(), 0);
    EXPECT_FALSE(Board().HasCompletableRequest()) << "the farm would open at the board each time";
    EXPECT_EQ(Board().TryCompleteRequest(*Board().GetSlot(2)).Result, OrderResult::NothingThere) << "it is not free";
    Board().HandleRequestCancelled(*Board().GetSlot(2), true);
    EXPECT_EQ(Board().GetAvailableRequestsCount(), 3);

    pinTwoVideos();
    farm.Reopen();
    EXPECT_EQ(Board().GetAvailableRequestsCount(), 3);
}

TEST(Board, TheSmallestOrdersGetALeaderboardsEasiestGrades) {
    PatchContent(R"("LeaderboardSettings": {"Leaderboards": {"MaximumLeaderboardRequests": 2}},
        "LeaderboardRequestSettings": {"a": {"ExperienceMod": 9}, "b": {"ExperienceMod": 0.2}, "c": {"ExperienceMod": 0.1}})");
    StandingFarm farm;
    for (const int number : {0, 1, 2})
        Pin({}, number).Request->ActualValue = 30 - number;
    Board().ConvertRequestsToLeaderboard();
    EXPECT_EQ(Board().GetSlot(0)->Request->LeaderboardRequestId, "b");
    EXPECT_EQ(Board().GetSlot(1)->Request->LeaderboardRequestId, "c");
    EXPECT_EQ(Board().GetSlot(1)->Request->Type, OrderType::Leaderboard);
    EXPECT_EQ(Board().GetSlot(2)->Request->Type, OrderType::Default);
}

// At level 1 the gift can only be coins, so the candidates run out before the budget does.
constexpr std::string_view SmallGift = R"(
    "OrdersProgress": {"gift_01": {"OrdersCount": 3, "MaxUniqueItems": 3, "MaxPurchaseCost": 9}},
    "OrdersProgressItems": {"Coin": {"MaxCount": 40}})";

TEST(BoardGift, IsGivenOnceForAFullRunAndTheNextOneGoesByTheLevel) {
    PatchContent(SmallGift);
    StandingFarm farm;
    DeliverSome(2);
    farm.Give("Coin", 0);
    Board().GiveProgressReward();
    EXPECT_EQ(farm.Holds("Coin"), 0);

    DeliverSome(2);
    farm.Reopen([](PlayerState& saved) { saved.LevelManagerState.Level = 7; });
    EXPECT_EQ(Board().CurrentProgressScore(), 3);
    farm.Give("Coin", 0);
    Board().GiveProgressReward();
    Board().GiveProgressReward();
    EXPECT_EQ(farm.Holds("Coin"), 40);
    EXPECT_EQ(Board().CurrentProgress()->Id, "gift_05");
    EXPECT_EQ(Board().CurrentProgressScore(), 0);
}

TEST(BoardGift, AnEmptyOneIsDrawnAgainAndTheRunIsKept) {
    PatchContent(SmallGift);
    StandingFarm farm;
    DeliverSome(2);
    farm.Reopen([](PlayerState& saved) { saved.requestManagerState.CurrentProgressRewards.clear(); });
    EXPECT_EQ(Board().CurrentProgressScore(), 2);
    EXPECT_EQ(Board().CurrentProgressRewards(), (Goods{{"Coin", 40}}));
}

TEST(BoardGift, HoldsAsMuchAsItsBudgetAllows) {
    PatchContent(R"("OrdersProgressItems": {"Coin": {"MaxCount": 1000}},
        "OrdersProgress": {"gift_01": {"MaxPurchaseCost": 10}}, "OrderSettings": {"Orders": {"CoinPurchaseCost": 0.75}})");
    StandingFarm farm;
    EXPECT_EQ(Board().CurrentProgressRewards(), (Goods{{"Coin", 13}}));
}

}  // namespace
}  // namespace tests
