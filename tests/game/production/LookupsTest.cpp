/*
 * Tests the questions that other parts of the game ask about production: where an item is made,
 * how long it takes with everything that goes into it, and which factory stands next to another.
 * Most answers combine the content with the state of a farm, such as its stock, its workers or its
 * buildings. Patched content adds a recipe that a worker brings with him.
 */
#include "game/configuration/GameDataExtensions.h"
#include "game/production/models/TimeCounterContext.h"
#include "game/production/spare/ProductionPoints.h"
#include "tests/game/production/WorkingFarm.h"
#include "tests/support/PatchedContent.h"

namespace tests {
namespace {

TEST(Production, KnowsWhereEachItemComesFrom) {
    WorkingFarm farm;
    const ProductionManager& production = *ProductionManager::instance;
    // The time is the share of one unit, not the whole wait: wheat grows for 30 seconds but counts
    // as a ninth of that. Items without a maker have no source and take no time.
    const std::tuple<const char*, SourceType, std::string, float> items[] = {
        {"Wheat", SourceType::Farm, "Field", 30.0f / 9},
        {"Egg", SourceType::Pasture, "Henhouse", 10},
        {"Bread", SourceType::Factory, "Bakery", 180},
        {"Coin", SourceType::None, "", 0},
        {"Nectar", SourceType::None, "", 0}};
    for (const auto& [item, source, building, seconds] : items) {
        SCOPED_TRACE(item);
        const cfg::SceneObject* maker = production.GetBuildingByProduct(item);
        EXPECT_EQ(maker ? maker->Id : "", building);
        EXPECT_EQ(production.GetItemSource(item), source);
        EXPECT_FLOAT_EQ(production.GetProductionTime(item), seconds);
    }
    EXPECT_THAT(production.ProductionOnSameBuildingAsItem("Oil"), testing::IsSupersetOf({"Flour", "Oil"}));
    EXPECT_TRUE(game::IsTruckItem("nails"));
    EXPECT_FALSE(game::IsTruckItem("Egg"));

    // The counts are powers of two, so a wrong sum shows which items went into it. Wheat and egg
    // make 3.
    for (const auto& [item, count] : {std::pair("Wheat", 1), {"Egg", 2}, {"Bread", 4}, {"Nails", 8}})
        farm.Give(item, count);
    EXPECT_EQ(production.CountItemFromSources({SourceType::Farm, SourceType::Pasture}), 3);
}

TEST(Production, AnEstimateCountsWhatIsLackingAndNoStockTwice) {
    WorkingFarm farm;
    const ProductionManager& production = *ProductionManager::instance;
    constexpr float Bread = 180, Flour = 60, Egg = 10, Wheat = 30.0f / 9;
    farm.Give("Bread", 1);
    farm.Give("Flour", 1);
    EXPECT_EQ(production.GetProductionTimeRecursive("Bread", nullptr, 1), 0);
    // One of the three breads is in stock. Two are baked, at 360 seconds, with two eggs at 20.
    // They need two flours, of which one is in stock, so one is ground from two wheat: 60 and
    // about 6.7 seconds, in all about 446.7.
    EXPECT_FLOAT_EQ(production.GetProductionTimeRecursive("Bread", nullptr, 3), 2 * (Bread + Egg) + Flour + 2 * Wheat);

    // The context remembers what earlier counts have used. Reversing the last count frees the
    // flour again, so the second question also costs nothing. After a commit there is nothing left
    // to reverse: the flour stays used, and the third question has to grind a new one.
    TimeCounterContext counted;
    EXPECT_EQ(production.GetProductionTimeRecursive("Flour", &counted, 1), 0);
    counted.ReverseLastCount();
    EXPECT_EQ(production.GetProductionTimeRecursive("Flour", &counted, 1), 0);
    counted.CommitLastCount();
    counted.ReverseLastCount();
    EXPECT_FLOAT_EQ(production.GetProductionTimeRecursive("Flour", &counted, 1), Flour + 2 * Wheat);
}

TEST(Production, EachUnitThatGoesIntoAnItemIsAPoint) {
    const TestFarm farm;
    const cfg::Recipe& bread = RecipeFor("Bread");
    EXPECT_EQ(ProductionDataItem(*bread.Result).GetBaseResources(), (IdMap<int>{{"Egg", 1}, {"Wheat", 2}}));
    // The bread is worth 5 points, which take 300 seconds at one point a minute. A rate of zero
    // counts as one, 300 / 7 comes out as 43, and the 3 seconds at a rate of 100 are raised to the
    // minimum of 10.
    for (const auto& [pointsPerMinute, seconds] : {std::pair(0, 300), {1, 300}, {7, 43}, {100, 10}})
        EXPECT_EQ(ProductionPointManager::CalculateTime(bread, pointsPerMinute, 10), seconds);
}

TEST(Production, AWorkersOwnRecipeIsFinishedAlsoAfterHeHasLeft) {
    PatchContent(R"("Item": {"Tea": {"Type": "Food"}},
        "Recipe": {"Recipe_Tea": {"Result": "Tea", "MinimalProductionTime": 10, "Content": []}},
        "WorkerSkill": {"Cook": {"AdditionalRecipesByLevel": [{"Id": "Tea", "Level": 1, "Recipe": "Recipe_Tea"}]}})");
    WorkingFarm farm;
    // A cook of level 0 does not know the tea yet, so the kitchen is not its maker and refuses it.
    // At level 1 both cups are queued.
    for (const int level : {0, 1}) {
        Assign(AddWorker("Cook", level), farm.Kitchen());
        EXPECT_EQ(ProductionManager::GetBuildingByProduct("Tea"), level == 1 ? &farm.Kitchen().Data() : nullptr);
        EXPECT_EQ(ProductionManager::instance->GetItemSource("Tea"),
                  level == 1 ? SourceType::Factory : SourceType::None);
        for (int cup = 0; cup < 2; ++cup)
            farm.Kitchen().TryQueue(RecipeFor("Tea"));
        EXPECT_EQ(farm.Kitchen().Slot().TakenSlots(), level == 1 ? 2 : 0);
    }
    // The new worker does not bring the recipe, but tasks already begun must survive the change
    // and the reload. Two cups of 10 seconds are done after 20.
    farm.Staff(farm.Kitchen());
    farm.Reopen();
    farm.Pass(std::chrono::seconds(20));
    EXPECT_THAT(farm.Kitchen().FinishedProducts(), testing::ElementsAre("Tea", "Tea"));
}

// The ring runs from kitchen to mill to bakery and back to the kitchen. Removing the mill must
// close the gap.
TEST(Production, FactoriesFollowEachOtherInARing) {
    WorkingFarm farm;
    const ProductionManager& production = *ProductionManager::instance;
    auto& mill = dynamic_cast<FarmFactory&>(PutOnFarm("Windmill"));
    auto& bakery = dynamic_cast<FarmFactory&>(PutOnFarm("Bakery"));
    EXPECT_EQ(production.GetNextDevice(&bakery), &farm.Kitchen());
    EXPECT_EQ(production.GetPrevDevice(&farm.Kitchen()), &bakery);
    EXPECT_EQ(production.GetNextDevice(&farm.Kitchen()), &mill);
    farm.Scene().RemoveObject(mill);
    EXPECT_EQ(production.GetNextDevice(&farm.Kitchen()), &bakery);
}

}  // namespace
}  // namespace tests
