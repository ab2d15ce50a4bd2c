/*
 * Tests the field's model: sowing a crop in a cell, letting it ripen while a worker is there,
 * harvesting, collecting and buying more cells. A ripe crop has to be harvested before it can be
 * collected, by a call, by loading the farm or by itself after a while. Full storages are used to
 * tell a crop that is ready from one that is not.
 */
#include "game/scripting/LuaExtension.h"
#include "tests/game/production/WorkingFarm.h"
#include "tests/support/PatchedContent.h"

namespace tests {
namespace {

using namespace std::chrono_literals;
using enum ProductionResult;

TEST(Field, SowsOnlyAFreeCellAndPaysOnlyForThat) {
    PatchContent(R"("Recipe": {"Recipe_Corn": {"Content": [{"Id": 990001, "Item": "Coin", "Count": 2}]}})");
    WorkingFarm farm;
    // The same complaint is silenced when it comes again after one second, and is made anew two
    // seconds later.
    for (const auto& [after, result] : {std::pair(0s, NoWorker), {1s, AlreadyTold}, {2s, NoWorker}}) {
        farm.Pass(after);
        EXPECT_EQ(farm.Field().TryStartNew(RecipeFor("Corn"), 0), result);
    }

    farm.Staff(farm.Field());
    farm.Give("Coin", 3);
    // The rows build on each other. Cell 4 is still locked and -1 does not exist. The fourth row
    // pays 2 of the 3 coins, so cell 0 is then taken, and the one coin left is too little for
    // another corn.
    const std::tuple<const char*, int, ProductionResult> sowings[] = {
        {"Corn", 4, CellNotFree}, {"Corn", -1, CellNotFree}, {"Flour", 0, NotMadeHere},
        {"Corn", 0, Done},        {"Wheat", 0, CellNotFree}, {"Corn", 1, MissingItems}};
    for (const auto& [crop, cell, result] : sowings)
        EXPECT_EQ(farm.Field().TryStartNew(RecipeFor(crop), cell), result) << crop << " in " << cell;
    EXPECT_EQ(farm.Holds("Coin"), 1);
    EXPECT_EQ(farm.Field().GetFreeCell(), 1);
}

// Wheat is ripe after 30 seconds. Nobody harvests it in the last two cases, so it becomes ready 45
// seconds later, at 75.
TEST(Field, ARipeCropCanBeCollectedOnceItIsHarvested) {
    const std::tuple<std::chrono::seconds, std::string_view, bool> cases[] = {
        {29s, "by the worker", false}, {30s, "by the worker", true}, {29s, "while closed", false},
        {30s, "while closed", true},   {74s, "by nobody", false},    {75s, "by nobody", true}};
    for (const auto& [time, how, isReady] : cases) {
        SCOPED_TRACE(testing::Message() << time.count() << " s, " << how);
        WorkingFarm farm;
        farm.Staff(farm.Field());
        farm.Field().TryStartNew(RecipeFor("Wheat"), 1);
        farm.Pass(time);
        if (how == "by the worker")
            farm.Field().Harvest(1);
        if (how == "while closed")
            farm.Reopen();

        farm.LeaveSpaceFor(0);
        EXPECT_EQ(farm.Field().TryCollect(1).Result, isReady ? StorageFull : NothingReady);
        farm.LeaveSpaceFor(5);
        // The second tap must find the cell empty and not give the wheat twice.
        for (int tap = 0; tap < 2; ++tap)
            farm.Field().TryCollect(1);
        EXPECT_EQ(farm.Holds("Wheat"), isReady);
    }
}

TEST(Field, CropsWaitForAWorkerAndOnlyGrowingOnesAreSpedUp) {
    WorkingFarm farm;
    farm.Give("Boost", 9);
    FarmWorker& worker = farm.Staff(farm.Field());
    farm.Field().TryStartNew(RecipeFor("Wheat"), 0);
    farm.Field().TryStartNew(RecipeFor("Corn"), 1);
    // The wheat is ripe by now, and the corn has 80 of its 120 seconds left. The hour without a
    // worker must not change that.
    farm.Pass(40s);
    Free(worker);
    farm.Pass(1h);
    EXPECT_NEAR(farm.Field().Cell(1).TimeLeft(), 80, 0.01);
    EXPECT_EQ(farm.Field().TrySpeedup(0).Result, NotRunning);
    EXPECT_TRUE(LuaExtension::TryRun("speedUpCrops(10)"));
    EXPECT_NEAR(farm.Field().Cell(1).TimeLeft(), 10, 0.1);

    // Speeding up needs neither a worker nor space, and it skips the harvest. The refused attempt
    // on the wheat cost nothing, so one gem of nine is gone.
    farm.LeaveSpaceFor(0);
    EXPECT_TRUE(farm.Field().TrySpeedup(1));
    EXPECT_EQ(farm.Holds("Corn"), 1);
    EXPECT_EQ(farm.Holds("Boost"), 8);
}

TEST(Field, CellsAreBoughtInOrderEachAtItsPrice) {
    WorkingFarm farm;
    FarmField& field = farm.Field();
    // Give sets the amount held and does not add to it, so one coin less than the price is refused
    // and the exact price leaves zero. Four cells are open from the start. A purchase that fails
    // must end the test, because the number of locked cells would no longer fall and the loop
    // would not end.
    for (int bought = 0; field.LockedCellsCount() > 0; ++bought) {
        const cfg::ItemPile& price = *field.GetSlotBuyPrice(bought);
        farm.Give(price.Item.Id, price.Count - 1);
        EXPECT_EQ(field.TryBuyCell(), CannotPay);
        farm.Give(price.Item.Id, price.Count);
        ASSERT_EQ(field.TryBuyCell(), Done);
        EXPECT_EQ(farm.Holds(price.Item.Id), 0);
        EXPECT_TRUE(field.Cell(4 + bought).Unlocked);
    }
    EXPECT_EQ(field.TryBuyCell(), SoldOut);
}

}  // namespace
}  // namespace tests
