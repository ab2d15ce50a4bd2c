#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Orders.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/economy/InventoryManager.h"
#include "game/orders/board/OrderFilling.h"
#include "game/orders/board/OrderGenerator.h"
#include "game/production/ProductionManager.h"
#include "game/scripting/LuaExtension.h"
#include "tests/support/PatchedContent.h"
#include "tests/support/StandingFarm.h"

namespace tests {
namespace {

using namespace OrderGenerator;

/// The document by which the board asks for an item at the farm's level.
const cfg::RequestOrderData& AskedGood(std::string_view itemId) {
    const auto goods = DB::instance->GameData.GetRequestOrderDatas();
    return *std::ranges::find_if(goods, [&](const cfg::RequestOrderData& good) {
        return good.TargetItem.Id == itemId && LuaExtension::IsTrue(good.SpecialCondition);
    });
}

/// Puts up one of each building that makes something, all on one spot.
void BuildAllProducers() {
    SceneManager& scene = *SceneManager::instance;
    for (const cfg::RequestOrderData& good : DB::instance->GameData.GetRequestOrderDatas()) {
        const cfg::SceneObject& building = *ProductionManager::GetBuildingByProduct(good.TargetItem.Id);
        if (!scene.GetObjectByDataId(building.Id))
            scene.AddObject(scene.GetNextDynamicId(), building, FreeFarmTile, RotationType::Left);
    }
}

void ExpectFairOrder(const RequestState& order, const cfg::Order& pattern) {
    ASSERT_FALSE(order.RequestItems.empty());
    IdMap<int> owed, paid;
    IdSet asked;
    int units = 0;
    for (const ItemPileState& pile : order.RequestItems) {
        ASSERT_GT(pile.Count, 0);
        ASSERT_TRUE(asked.insert(pile.ItemName).second);
        ASSERT_TRUE(LuaExtension::IsTrue(pile.Item()->Requirement)) << pile.ItemName;
        units += pile.Count;
        for (const cfg::ItemPile& pay : AskedGood(pile.ItemName).Reward)
            owed[pay.Item.Id] += pay.Count * pile.Count;
    }
    ASSERT_LE(units, InventoryManager::instance->TotalSpace() / 2);
    ASSERT_EQ(order.ActualValue, owed["Experience"]);
    for (const cfg::ItemPile& extra : pattern.AdditionalItems) {
        if (order.Type != OrderType::TimeCapped)
            owed[extra.Item.Id] += extra.Count;
    }
    for (const ItemPileState& pile : order.RewardItems)
        paid[pile.ItemName] += pile.Count;
    ASSERT_EQ(paid, owed);
}

TEST(OrderGenerator, AtEveryLevelOrdersAskForWhatCanBeMadeAndPayInProportion) {
    constexpr int Orders = 40;
    for (int level = 1; level == 1 || level <= TopLevel(DB::instance->GameData); ++level) {
        StandingFarm farm(level);
        for (const bool hasBuiltAll : {false, true}) {
            if (hasBuiltAll)
                BuildAllProducers();
            for (const cfg::Order& pattern : DB::instance->GameData.GetOrders()) {
                if (pattern.ContentType != cfg::OrderContentType::Generated)
                    continue;
                SCOPED_TRACE(testing::Message() << pattern.Id << " at level " << level << ", built " << hasBuiltAll);
                float size = 0;
                for (int i = 0; i < Orders; ++i) {
                    const Own<RequestState> order = Create(pattern, farm->State.requestManagerState);
                    ASSERT_NO_FATAL_FAILURE(ExpectFairOrder(*order, pattern));
                    size += static_cast<float>(order->ActualValue) / order->PredictedValue / Orders;
                }
                if (hasBuiltAll)
                    EXPECT_NEAR(size / pattern.GenerationExpMod, 1, 0.4);
            }
        }
    }
}

TEST(OrderGenerator, GoodsThatAreWorthNothingMakeNoOrder) {
    PatchContent(R"("RequestOrderData": {"1": {"SpecialCondition": "false"}, "2": {"SpecialCondition": "false"},
        "3": {"SpecialCondition": "false"}, "99": {"TargetItem": "Egg", "Reward": [{"Item": "Coin", "Count": 1}]}})");
    StandingFarm farm;
    EXPECT_FALSE(GenerateDebug(farm->State.requestManagerState));
}

TEST(OrderGenerator, WhatTheBoardAsksForAlreadyBecomesRare) {
    StandingFarm farm;
    RequestManagerState& board = farm->State.requestManagerState;
    const auto ordersFor = [&](std::string_view good, const ItemPileState& pinned) {
        board.RequestSlots[0]->Request->RequestItems = {pinned, {"Wheat", 1}};
        int orders = 0;
        for (int i = 0; i < 300; ++i)
            orders += GenerateDebug(board)->RequestItems[0].ItemName == good;
        return orders;
    };
    // What is asked of one workshop makes the goods of all others rarer, too.
    for (const auto& [good, pinned] : {std::pair("Egg", "Egg"), {"EggBoiled", "Flour"}})
        EXPECT_LT(4 * ordersFor(good, {pinned, 300}), ordersFor(good, {pinned, 1})) << good;
}

TEST(OrderGenerator, ACrowdedStorageBringsOneSimpleOrderAtATime) {
    struct Case {
        const char* Item;
        int Count;
        OrderType Pinned;
        bool Comes;
    };
    PatchContent(R"("OrderSettings": {"Orders": {"SimpleBasicsThreshold": 0.4, "SimpleSpaceThreshold": 0.7}})");
    for (const Case& c : {Case{"Wheat", 39, OrderType::Default, false}, Case{"Wheat", 41, OrderType::Default, true},
                          Case{"Flour", 69, OrderType::Default, false}, Case{"Flour", 71, OrderType::Default, true},
                          Case{"Flour", 71, OrderType::Simple, false}}) {
        StandingFarm farm;
        farm->State.InventoryState.Inventory = {{"InventorySpace", 100}, {c.Item, c.Count}};
        RequestManagerState& board = farm->State.requestManagerState;
        board.RequestSlots[0]->Request->Type = c.Pinned;
        bool came = false;
        for (int i = 0; i < 50; ++i)
            came |= GenerateDebug(board)->Type == OrderType::Simple;
        EXPECT_EQ(came, c.Comes) << c.Count << ' ' << c.Item;
    }
}

TEST(OrderGenerator, ASimpleOrderAsksForTheCropsThatFillTheStorage) {
    StandingFarm farm(12);
    BuildAllProducers();
    farm->State.InventoryState.Inventory = {{"InventorySpace", 100}, {"Wheat", 60}, {"Corn", 39}};
    int simple = 0, forCrops = 0;
    for (int i = 0; i < 400; ++i) {
        const Own<RequestState> order = GenerateDebug(farm->State.requestManagerState);
        if (order->Type != OrderType::Simple)
            continue;
        ++simple;
        const auto isCrop = [](const ItemPileState& pile) {
            return pile.ItemName == "Wheat" || pile.ItemName == "Corn";
        };
        forCrops += std::ranges::any_of(order->RequestItems, isCrop);
        for (const ItemPileState& pile : order->RequestItems)
            EXPECT_LE(pile.Count, isCrop(pile) ? InventoryManager::instance->Count(pile.ItemName) : 1) << pile.ItemName;
    }
    EXPECT_GT(simple, 20);
    EXPECT_GT(forCrops, simple / 2);
}

TEST(OrderFilling, StopsAtTheWorthTheTimeOrHalfTheStorage) {
    struct Case {
        float Experience, UnitsOfTime;
        int Held, Count;
    };
    for (const Case& c : {Case{100, 999, 0, 3}, Case{10, 999, 0, 1}, Case{900, 4.5f, 0, 4}, Case{900, 4.5f, 2, 6},
                          Case{9000, 999, 0, 25}}) {
        StandingFarm farm;
        farm.Give("InventorySpace", 50);
        farm.Give("Wheat", c.Held);
        WeightedItems goods{{.Item = &AskedGood("Wheat"), .Value = 30}};
        FillToExp(goods, c.Experience, c.UnitsOfTime * ProductionManager::instance->GetProductionTime("Wheat"));
        EXPECT_EQ(goods[0].Count, c.Count) << c.Experience << " in " << c.UnitsOfTime;
    }
}

TEST(OrderFilling, ATimeCapThatCannotBeMetLeavesOneGoodAndNoCountBelowZero) {
    StandingFarm farm;
    for (int i = 0; i < 20; ++i) {
        WeightedItems goods;
        for (const char* item : {"Wheat", "Egg", "EggBoiled", "Corn"})
            goods.push_back({.Item = &AskedGood(item), .Value = 90});
        FillToExpTimeCapped(goods, 100, 0, 0);
        EXPECT_EQ(std::ranges::count(goods, 0, &WeightedItem::Count), 3);
        EXPECT_EQ(ValueOf(goods), 90);
    }
}

}  // namespace
}  // namespace tests
