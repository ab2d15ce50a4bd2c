#include <numeric>

#include <gtest/gtest.h>

#include "engine/core/Random.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Production.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Trucks.h"
#include "game/orders/spare/FarmRequests.h"
#include "game/orders/trucks/RequestManager.h"
#include "game/production/ProductionManager.h"
#include "game/scripting/LuaExtension.h"
#include "tests/support/PatchedContent.h"
#include "tests/support/StandingFarm.h"

namespace tests {
namespace {

int WorthOfLoad(const RequestState& request) {
    return std::reduce(request.RequestExps.begin(), request.RequestExps.end());
}

/// Puts up one of each building that makes something for trucks, whatever its level: only the goods' own conditions
/// hold back.
void BuildAllMakersOfTruckGoods() {
    CrowdTheFarm(0);  // opens all land
    for (const cfg::TruckRequestData& good : DB::instance->GameData.GetTruckRequestDatas()) {
        if (!RequestManager::IsReachable(good))
            PutOnFarm(ProductionManager::GetBuildingByProduct(good.Item.Id)->Id);
    }
}

/// A policy that comes before the game's own, and nearly all of whose drops are blanks.
std::string EarlyPolicy(std::string_view id, int budget, int minBoxes = 1, int maxBoxes = 1) {
    return fmt::format(R"({{"Id": "{0}", "Range": {{"Id": "{0}", "Min": {2}, "Max": {3}}},
        "Types": [{{"Id": "{0}", "Type": "Truck", "Price": {1}}}], "Recipes": [{{"Id": "{0}", "Item": "Egg"}}],
        "Drop": [{{"Id": "{0} blank", "Item": "Axe", "Count": 0, "Rate": 99}},
                 {{"Id": "{0} prize", "Item": "Nails", "Count": 1, "Rate": 1}}]}})",
                       id, budget, minBoxes, maxBoxes);
}

/// Documents in which trucks have these policies, and ask only for what a new farm makes: eggs worth 1 and boiled eggs
/// worth 5, ten to a box.
std::string EggsForTrucks(const std::string& policies) {
    return R"("TruckRequestData": {"Egg": null, "EggBoiled": null,
        "Raw": {"Item": "Egg", "MaximumPerBox": 10,
            "Reward": [{"Id": "1", "Item": "Experience", "Count": 1}]},
        "Boiled": {"Item": "EggBoiled", "MaximumPerBox": 10,
            "Reward": [{"Id": "5", "Item": "Experience", "Count": 5}]}},
        "TruckRequest": [)" +
           policies + "]";
}

}  // namespace

TEST(TruckLoads, AtEveryLevelAskForWhatCanBeMadeAndPayInProportion) {
    StandingFarm farm;
    BuildAllMakersOfTruckGoods();
    const GameData& documents = DB::instance->GameData;
    Random::Shared().Seed(14);

    int level = 0;
    for (const cfg::TruckRequest& policy : documents.GetTruckRequests()) {
        farm->State.LevelManagerState.Level = ++level;
        SCOPED_TRACE(level);
        constexpr int Loads = 60;
        int worth = 0;
        for (int i = 0; i < Loads; ++i) {
            const Own<RequestState> request = RequestManager::GenerateNewTruckRequest();
            ASSERT_TRUE(request);
            const auto& boxes = request->RequestItems;
            ASSERT_TRUE(!boxes.empty() && std::ssize(boxes) <= policy.Range->Max);
            ASSERT_EQ(request->RewardItems.size(), boxes.size());
            for (size_t box = 0; box < boxes.size(); ++box) {
                const auto& [item, count, type] = boxes[box];
                const cfg::TruckRequestData& good = documents.GetTruckRequestData(item);
                const cfg::Recipe* recipe = ProductionManager::FindRecipeFor(item);
                ASSERT_TRUE(LuaExtension::IsTrue(good.Item->Requirement)) << item;
                ASSERT_LE(recipe ? recipe->RequiredLevelToUnlock : 1, level) << item;
                ASSERT_EQ(std::ranges::count(boxes, item, &ItemPileState::ItemName), 1) << item;
                ASSERT_TRUE(count >= 1 && count <= good.MaximumPerBox) << item;
                ASSERT_EQ(request->RequestExps[box], GetExp(good) * count) << item;
            }
            worth += WorthOfLoad(*request);
        }
        if (level >= DB::SalesConfiguration().UnlockLevel)
            EXPECT_NEAR(1.0 * worth / Loads / policy.Types[0].Price, 1, 0.35);
    }
}

TEST(TruckLoads, SpendTheBudgetWithinWhatATruckHolds) {
    struct Case {
        const char* Name;
        int Budget, Min, Max;
        size_t Boxes;
        int Worth;
    };
    for (const Case& c :
         {Case{"the least boxes overdraw it", 5, 2, 2, 2, 6}, Case{"what is too dear stays out", 4, 2, 2, 1, 4},
          Case{"full boxes leave some over", 500, 2, 2, 2, 60}, Case{"never without a box", 3, 0, 0, 1, 3}}) {
        SCOPED_TRACE(c.Name);
        PatchContent(EggsForTrucks(EarlyPolicy("first", c.Budget, c.Min, c.Max)));
        const StandingFarm farm;
        for (int i = 0; i < 10; ++i) {
            const Own<RequestState> request = RequestManager::GenerateNewTruckRequest();
            ASSERT_TRUE(request);
            EXPECT_EQ(request->RequestItems.size(), c.Boxes);
            EXPECT_EQ(WorthOfLoad(*request), c.Worth);
            EXPECT_EQ(request->RewardItems.at(0), (ItemPileState{"Nails", 1}));
        }
    }
}

TEST(TruckLoads, ComeFromALowerLevelWhereTheBudgetBuysNothing) {
    PatchContent(EggsForTrucks(EarlyPolicy("first", 1) + "," + EarlyPolicy("second", 0)));
    const StandingFarm farm(2);
    EXPECT_EQ(WorthOfLoad(*RequestManager::GenerateNewTruckRequest()), 1);
}

TEST(FarmRequests, TakeTheirBudgetsFromTheQueueInTurn) {
    PatchContent(R"("GeneratedRequestType": [{"Id": "Small"}, {"Id": "Large"}],
        "RequestQueue": [{"Id": "Only", "Requests": [{"Id": "1", "Type": "Small"}, {"Id": "2", "Type": "Large"}]}],
        "FarmRequestLevel": [{"Id": "First", "Level": 1, "HouseExp": 0,
            "Types": [{"Id": "Small", "Type": "Small", "Price": 7}, {"Id": "Large", "Type": "Large", "Price": 50}],
            "Recipes": [{"Id": "Eggs", "Item": "Egg", "Price": 3, "Exp": 2, "Max": 5}]}])");
    const StandingFarm farm;
    for (const int eggs : {2, 5, 2}) {
        const Own<RequestState> request = RequestManager::GenerateNewFarmRequest();
        ASSERT_TRUE(request);
        EXPECT_EQ(request->RequestItems, (std::vector<ItemPileState>{{"Egg", eggs}}));
        EXPECT_EQ(request->RewardItems, (std::vector<ItemPileState>{{"Experience", 2 * eggs}, {"Coin", 3 * eggs}}));
    }
}

}  // namespace tests
