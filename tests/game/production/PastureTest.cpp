/*
 * Tests the henhouse: collecting an egg feeds the hen, which then digests for a minute while a
 * worker is there, and bought hens and upgrades change how much and how fast they give. The hens
 * start out ready, so a first egg needs no worker. Storage space, gems and nails are set before a
 * step, so that what is left shows its exact effect.
 */
#include "game/core/EventAggregator.h"
#include "tests/game/production/WorkingFarm.h"
#include "tests/support/PatchedContent.h"

namespace tests {
namespace {

using namespace std::chrono_literals;
using enum ProductionResult;

TEST(Pasture, CollectingFeedsAndTheAnimalDigestsWhileSomebodyWorksThere) {
    WorkingFarm farm;
    EXPECT_TRUE(farm.Hens().CollectFromAnimal(1));
    // Without a worker the hour does not count, so hen 1 still needs her full minute.
    farm.Pass(1h);
    EXPECT_EQ(farm.Hens().CollectFromAnimal(1).Result, NothingReady);

    farm.Staff(farm.Hens());
    farm.Pass(59s);
    // Hen 0 starts her minute now, while hen 1 has one second left and is next. The one product
    // still waiting belongs to a hen that nobody has touched.
    farm.Hens().CollectFromAnimal(0);
    EXPECT_EQ(farm.Hens().NextToSpeedUp(), 1);
    EXPECT_EQ(farm.Hens().FinishedProducts().size(), 1);
    // The last second passes while the farm is closed, so loading has to finish the digestion.
    farm->Time.Advance(1s);
    farm.Reopen();
    EXPECT_TRUE(farm.Hens().CanCollect(1));

    farm.LeaveSpaceFor(0);
    EXPECT_EQ(farm.Hens().TrySpeedUp(0).Result, CannotPay);
    farm.Give("Boost", 2);
    EXPECT_EQ(farm.Hens().TrySpeedUp(1).Result, NotRunning);
    EXPECT_TRUE(farm.Hens().TrySpeedUp(0));
    // Two eggs were collected, and the third came from speeding up, in spite of the full storage.
    // The refused attempts took no gem, so one of two is left.
    EXPECT_EQ(farm.Holds("Egg"), 3);
    EXPECT_EQ(farm.Holds("Boost"), 1);
}

TEST(Pasture, ADragComplainsOfAFullStorageTwiceAndGoesOnWhenThereIsSpace) {
    WorkingFarm farm;
    // A drag complains once for each hen and at most twice; the third hen is met with silence. A
    // tap gets its answer even then. After the tap and a successful collection, a drag may
    // complain again. Hen 7 does not exist, which is reported as nothing ready even with space.
    const std::tuple<int, bool, int, ProductionResult> steps[] = {
        {0, true, 0, StorageFull},  {0, true, 0, AlreadyTold}, {1, true, 0, StorageFull}, {2, true, 0, AlreadyTold},
        {2, false, 0, StorageFull}, {2, true, 1, Done},        {0, true, 0, StorageFull}, {7, true, 1, NothingReady}};
    for (const auto& [animal, byDrag, space, result] : steps) {
        farm.LeaveSpaceFor(space);
        EXPECT_EQ(farm.Hens().CollectFromAnimal(animal, byDrag).Result, result) << animal;
    }
}

TEST(Pasture, UpgradesGoToTheAnimalsInTurnOnceItIsFull) {
    // The upgrade's id puts it before the game's own ones.
    PatchContent(R"("AnimalUpgrades": {"0": {"TargetName": "Henhouse", "Levels": [
        {"Id": "quick", "Prices": [{"Id": 990001, "Item": "Nails", "Count": 1}, {"Id": 990002, "Item": "Nails", "Count": 2}],
         "ProductionSpeed": {"Id": "half", "Efficiency": 0.5, "Title": "x", "Icon": "x"},
         "Skin": {"Id": "blue", "Skin": "blue", "Title": "x"}},
        {"Id": "plain", "Prices": [{"Id": 990003, "Item": "Nails", "Count": 5}],
         "ProductionSpeed": {"Id": "quarter", "Efficiency": 0.25, "Title": "x", "Icon": "x"},
         "MultipleDrop": {"Id": "triple", "Multiplier": 3, "Title": "x", "Icon": "x"}}]}})");
    WorkingFarm farm;
    FarmPasture& hens = farm.Hens();
    farm.Staff(hens);
    farm.Give("Nails", 41);
    // Upgrades are refused until the last hen is bought, although there are nails enough.
    EXPECT_EQ(hens.TryUpgradeAnimal(), SoldOut);
    EXPECT_EQ(hens.TryBuyAnimal(), CannotPay);
    farm.Give("Coin", 1'000'000);
    while (hens.TryBuyAnimal() == Done)
        EXPECT_TRUE(hens.CanCollect(hens.AnimalCount() - 1));
    ASSERT_EQ(hens.AnimalCount(), 6);

    // After 20 seconds, 40 are left. The upgrade halves the digestion that is already running, so
    // another 20 are enough.
    hens.CollectFromAnimal(0);
    farm.Pass(20s);
    EXPECT_EQ(hens.TryUpgradeAnimal(), Done);
    EXPECT_EQ(farm.Holds("Nails"), 40);
    EXPECT_EQ(hens.GetSkinNameByAnimal(0) + "," + hens.GetSkinNameByAnimal(1), "blue,");
    farm.Pass(20s);
    EXPECT_TRUE(hens.CanCollect(0));

    // Five hens get the first level for 2 nails each, since the last price of a list holds for the
    // hens after it. Then hen 0 gets the second for 5: 40 - 10 - 5 = 25. That level has no skin,
    // so she keeps the blue one.
    for (int upgrade = 0; upgrade < 6; ++upgrade)
        hens.TryUpgradeAnimal();
    EXPECT_EQ(farm.Holds("Nails"), 25);
    EXPECT_EQ(hens.GetLastUpgrade()->Id, "plain");
    EXPECT_EQ(hens.GetSkinNameByAnimal(0), "blue");
    int reported = 0;
    EventAggregator::instance->OnPastureCollectProduction.Add(&hens, [&reported] { ++reported; });
    // Hen 0 has both levels: a quarter of the minute and three eggs. Hen 5 has the first: half a
    // minute and one egg.
    for (const auto& [animal, seconds, eggs] : {std::tuple(0, 15, 3), {5, 30, 1}}) {
        farm.Give("Egg", 0);
        hens.CollectFromAnimal(animal);
        EXPECT_EQ(farm.Holds("Egg"), eggs);
        EXPECT_EQ(std::exchange(reported, 0), eggs) << "each egg is an event";
        EXPECT_NEAR(hens.Animal(animal).fedTimer.Remaining(), seconds, 0.01);
    }

    // The last 25 nails pay for the second level of the other five hens, which makes two upgrades
    // for each of six.
    for (int upgrade = 0; upgrade < 5; ++upgrade)
        EXPECT_EQ(hens.TryUpgradeAnimal(), Done);
    EXPECT_EQ(hens.TryUpgradeAnimal(), SoldOut);
    EXPECT_EQ(ProductionManager::instance->GetPastureUpgrades(), 12);
}

}  // namespace
}  // namespace tests
