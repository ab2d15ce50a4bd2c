/*
 * Checks selling from the storage and the order in which its goods are listed.
 */
#include "game/configuration/DB.h"
#include "game/configuration/documents/Items.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/storage/Storage.h"
#include "tests/support/TestFarm.h"

namespace tests {
namespace {

TEST(Storage, SellsAllOfAnAmountOrNothing) {
    // Out of 7 eggs, 8 are refused and not cut down to 7. Zero and negative amounts are refused as
    // well, so no sale can add eggs or take coins.
    for (const auto& [amount, sold] : {std::pair(3, 3), {7, 7}, {8, 0}, {0, 0}, {-2, 0}}) {
        SCOPED_TRACE(amount);
        TestFarm farm;
        InventoryManager& inventory = *InventoryManager::instance;
        const cfg::Item& eggs = DB::instance->GameData.GetItem("Egg");
        inventory.Put(eggs, 7);
        EXPECT_EQ(Storage::TrySell(eggs, amount), sold > 0);
        EXPECT_EQ(inventory.Count(eggs), 7 - sold);
        EXPECT_EQ(inventory.Count(InventoryManager::SoftCurrency()), sold * eggs.SalePrice);
    }
}

TEST(Storage, ListsWhatTheLessonSellsFirstAndThenTheLargestStock) {
    TestFarm farm;
    for (const auto& [item, count] : {std::pair("Egg", 5), {"Milk", 9}, {"Wheat", 1}, {"Corn", 2}, {"Coin", 100}})
        InventoryManager::instance->Put(item, count);
    InventoryManager::instance->Take("Corn", 2);
    std::string listed;
    // Wheat comes first despite its stock of 1; the others follow by size, 9 before 5. Corn taken
    // down to zero and coins are left out.
    for (const cfg::Item* item : Storage::InOrderOfShelves())
        listed += item->Id + " ";
    EXPECT_EQ(listed, "Wheat Milk Egg ");
}

}  // namespace
}  // namespace tests
