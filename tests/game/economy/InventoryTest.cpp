/*
 * Checks how the inventory changes, takes prices, fills up and grows, mostly by comparing a log of
 * events with an expected string. Barn listens to the change and full events and writes them into
 * News, so one comparison covers what changed, by how much and in which order. An empty expected
 * string stands for a refusal and also decides the expected return value. The table cases build a
 * new farm each, so no stock or news passes from one to the next.
 */
#include <limits>

#include "game/configuration/documents/Items.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/storage/UIWindowInventoryUpgradeOffer.h"
#include "tests/support/InterfaceFarm.h"
#include "tests/support/PatchedContent.h"

namespace tests {
namespace {

using testing::AllOf, testing::Contains, testing::Not;

struct Barn : TestFarm {
    Barn() {
        Inventory.Put(InventoryManager::InventorySpace(), 10);
        Inventory.Put("Planks", 5);
        Inventory.Put("Coin", 100);
        // Subscribed only after the opening stock is in, so News starts empty.
        EventAggregator::instance->OnInventoryItemsChanged.Add(this, [this](const InventoryItemsEvent& change) {
            News += fmt::format("{}{:+}={} ", change.ItemId, change.DeltaCount, change.ItemCount);
        });
        EventAggregator::instance->OnInventoryFull.Add(this, [this] { News += "full "; });
    }

    InventoryManager& Inventory = *InventoryManager::instance;
    std::string News;
};

TEST(Inventory, AChangeIsMadeAndToldOrRefused) {
    PatchContent(R"("Item": {"Crate": {"Type": "Stack", "StackPile": {"Item": "Nails", "Count": 3}},
                             "EmptyCrate": {"Type": "Stack"}})");
    // The coins stop at the largest int: 100 are there, so the gain told is 2147483547. Five
    // crates of 3 nails arrive as 15 nails, although 5 planks already lie in the 10 places: Delta
    // does not refuse for want of space.
    const std::tuple<const char*, int, std::string> cases[] = {
        {"Planks", 0, "Planks+0=5 "}, {"Planks", -5, "Planks-5=0 "},
        {"Planks", -6, ""},           {"Coin", std::numeric_limits<int>::max(), "Coin+2147483547=2147483647 "},
        {"Crate", 5, "Nails+15=15 "}, {"Crate", -1, ""},
        {"EmptyCrate", 1, ""},        {"NoSuchThing", 1, ""},
    };
    for (const auto& [item, amount, news] : cases) {
        Barn farm;
        EXPECT_EQ(farm.Inventory.Delta(item, amount), !news.empty()) << item << amount;
        EXPECT_EQ(farm.News, news);
    }
}

TEST(Inventory, APriceIsTakenWholeOrNotAtAll) {
    // Piles of one item are added up before the check, so 3 and 2 planks are one change of 5,
    // while 3 and 3 exceed the stock. A negative pile is passed over: it neither gives coins nor
    // spoils the rest.
    const std::pair<InventoryManager::Piles, std::string> cases[] = {
        {{{"Planks", 5}, {"Coin", 100}}, "Planks-5=0 Coin-100=0 "},
        {{{"Planks", 3}, {"Coin", 101}}, ""},
        {{{"Planks", 3}, {"Planks", 2}}, "Planks-5=0 "},
        {{{"Planks", 3}, {"Planks", 3}}, ""},
        {{{"Planks", 1}, {"NoSuchThing", 1}}, ""},
        {{{"Planks", 1}, {"Coin", -50}}, "Planks-1=4 "},
    };
    for (const auto& [price, news] : cases) {
        Barn farm;
        EXPECT_EQ(farm.Inventory.CanTake(price), !news.empty()) << news;
        EXPECT_EQ(farm.Inventory.Take(price), !news.empty()) << news;
        EXPECT_EQ(farm.News, news);
    }
}

TEST(Inventory, AListenerCannotSpendTheRestOfAPrice) {
    Barn farm;
    // This runs when the whole price has already left the stock, so its Take finds none of the 100
    // coins. It also runs before the change events, hence its words come first in News.
    farm.Inventory.RegisterCallback(&farm, "Planks", [&](int left) {
        farm.News += fmt::format("{} left, {} ", left, farm.Inventory.Take("Coin", 1) ? "spent" : "refused");
    });
    EXPECT_TRUE(farm.Inventory.Take(InventoryManager::Piles{{"Planks", 5}, {"Coin", 100}}));
    EXPECT_EQ(farm.News, "0 left, refused Planks-5=0 Coin-100=0 ");
    // Both are at zero now, yet the coins stay listed while the planks drop out.
    EXPECT_THAT(farm.Inventory.GetItems(), AllOf(Contains("Coin"), Not(Contains("Planks"))));
}

TEST(Inventory, FullIsToldOnlyAsTheLastPlaceGoes) {
    Barn farm;
    farm.Inventory.Put("Coin", 50);
    farm.Inventory.Put("Nails", 4);
    farm.Inventory.Put("Nails", 3);
    farm.Inventory.Put("Nails", 1);
    // Coins need no place. Planks and nails use 5 + 4 = 9 of 10, the next 3 nails pass the limit
    // and raise the event, and the last nail finds no free place to lose, so nothing is told
    // again.
    EXPECT_EQ(farm.News, "Coin+50=150 Nails+4=4 Nails+3=7 full Nails+1=8 ");
    EXPECT_EQ(farm.Inventory.UsedSpace(), 13);
    EXPECT_EQ(farm.Inventory.FreeSpace(), 0);
}

TEST(Inventory, TheStorageGrowsForItsPriceUpToTheLastLevel) {
    struct Case {
        int SavedLevel, Planks, Level, Space;
    };
    // The entry of the current level holds what the step gives: going from 2 to 3 adds the 7 of
    // entry "2". The saved stock has no space of its own, so TotalSpace shows the upgrade alone.
    PatchContent(R"("InventoryUpgrade": {"2": {"StackSize": 7}})");
    const int last = static_cast<int>(DB::instance->GameData.GetInventoryUpgrades().size());
    // With no planks the bricks must stay untouched too. A saved level beyond the table counts as
    // the last one, which cannot be raised.
    for (const Case& c : {Case{2, 900, 3, 7}, Case{2, 0, 2, 0}, Case{last + 5, 900, last, 0}}) {
        PlayerState state;
        state.InventoryState.InventoryLevel = c.SavedLevel;
        state.InventoryState.Inventory = {{"Planks", c.Planks}, {"Bricks", 900}, {"Nails", 900}};
        TestFarm farm(std::move(state));
        InventoryManager& inventory = *InventoryManager::instance;
        EXPECT_EQ(inventory.TryUpgradeInventory(), c.Space > 0);
        EXPECT_EQ(inventory.Level(), c.Level);
        EXPECT_EQ(inventory.TotalSpace(), c.Space);
        EXPECT_EQ(inventory.Count("Bricks") < 900, c.Space > 0);
    }
}

TEST(Inventory, EverySecondRefusalOffersALargerStorage) {
    // One farm serves all four rounds, because the count of refusals has to carry over from one to
    // the next.
    InterfaceFarm farm;
    for (const bool isOffered : {false, true, false, true}) {
        farm.Hub.OnNotEnoughStorageShow.Raise();
        farm.Settle();
        EXPECT_EQ(farm.Manager.IsTop<UIWindowInventoryUpgradeOffer>(), isOffered);
        farm.Manager.DeactivateTopPopups();
    }
}

}  // namespace
}  // namespace tests
