#include "game/economy/InventoryManager.h"
#include "game/settings/PlayerActivityManager.h"
#include "game/settings/portraits/ProfilePortraitsManager.h"
#include "tests/support/TestFarm.h"

namespace tests {
namespace {

TEST(PlayerActivity, CountsTheLaunchAndOnlyTheGemsThatAreSpent) {
    TestFarm farm;
    for (const char* item : {"Boost", "Coin"}) {
        InventoryManager::instance->Put(item, 80);
        InventoryManager::instance->Take(item, 50);
    }
    EXPECT_EQ(farm.State.ActivityState.HardSpend, 50);
    EXPECT_EQ(PlayerActivityManager::instance->LaunchCounter(), 1);
}

TEST(Portraits, ASaveFromOtherContentStillHasOneAndCanColourTheNewOnes) {
    PlayerState older;
    older.ProfilePortraitState.ActivePortraitId = "retired";
    older.ProfilePortraitState.Backgrounds = {{"retired", BackgroundColor::Green}};
    TestFarm farm(std::move(older));

    ProfilePortraitsManager& portraits = *ProfilePortraitsManager::instance;
    EXPECT_EQ(portraits.ActivePortraitId(), "portrait_01");
    portraits.SetNewBackgroundColor("portrait_02", BackgroundColor::Blue);
    EXPECT_EQ(portraits.GetBackgroundColor("portrait_02"), BackgroundColor::Blue);
}

}  // namespace
}  // namespace tests
