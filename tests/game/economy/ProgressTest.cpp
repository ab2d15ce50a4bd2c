/*
 * Checks levels of the player and the town, their rewards, and which goods count as new.
 * Experience is an ordinary inventory item: putting it in raises the level, and the level-up then
 * stays pending until StartLevelupAnimation. Event listeners write what they hear into one string,
 * so the tests can compare its order too. Content is patched where a case needs known thresholds.
 */
#include "game/configuration/documents/Levels.h"
#include "game/core/EventAggregator.h"
#include "game/economy/CityLevelManager.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/LevelManager.h"
#include "game/economy/rewards/RewardObject.h"
#include "game/farm/shop/UnlockManager.h"
#include "game/interface/UIManager.h"
#include "tests/support/PatchedContent.h"
#include "tests/support/TestFarm.h"

namespace tests {
namespace {

TEST(Levels, ExperienceRaisesAsManyAsItCoversAndEachIsRewardedOnce) {
    struct Case {
        int Gain, Level, Left;
        std::string News;
    };
    PatchContent(R"("Level": {"level_01": {"Experience": 10}, "level_02": {"Experience": 5}})");
    // The levels cost 10 and then 5, so 16 stars reach level 3 with 1 left. Both level-up events
    // already carry the final level 3, while the gifts name each level passed.
    for (const Case& c : {Case{9, 1, 9, ""}, Case{10, 2, 0, "up to 2, gift 2, "},
                          Case{16, 3, 1, "up to 3, up to 3, gift 2, gift 3, "}}) {
        TestFarm farm;
        std::string news;
        EventAggregator::instance->OnLevelUp.Add(&farm, [&](int level) { news += fmt::format("up to {}, ", level); });
        EventAggregator::instance->OnGetReward.Add(
            &farm, [&](const auto&, CurrencySource, const std::string& level) { news += "gift " + level + ", "; });
        LevelManager& levels = *LevelManager::instance;
        InventoryManager::instance->Put(LevelManager::ExperienceItem(), c.Gain);
        levels.StartLevelupAnimation(false);
        // The second call must add nothing to the news, as the gifts have been given by the first.
        levels.StartLevelupAnimation(false);
        EXPECT_EQ(levels.CurrentLevel(), c.Level);
        EXPECT_EQ(levels.Experience(), c.Left);
        EXPECT_EQ(InventoryManager::instance->Count(LevelManager::ExperienceItem()), c.Left);
        EXPECT_EQ(news, c.News);
    }
}

TEST(Levels, ThoseWhoWaitGoOnAlsoWhenNoWindowFollows) {
    TestFarm farm;
    LevelManager& levels = *LevelManager::instance;
    // Exactly the amount that is missing, which leaves one level-up pending.
    InventoryManager::instance->Put(LevelManager::ExperienceItem(), levels.MissingExperience());
    bool hasWaited = false;
    UIManager::instance->WaitForActivities(&farm, [&] { hasWaited = true; });
    // The pending level-up holds the waiting callback back. Starting it with no window to follow
    // must still release those who wait.
    EXPECT_FALSE(hasWaited);
    levels.StartLevelupAnimation(false);
    EXPECT_TRUE(hasWaited);
}

TEST(Levels, TheTopTurnsStarsIntoCoinsAndEveryLevelOnTheWayHasAReward) {
    TestFarm farm;
    LevelManager& levels = *LevelManager::instance;
    // Far more than the levels need; the top is reached without a call of StartLevelupAnimation.
    InventoryManager::instance->Put(LevelManager::ExperienceItem(), 1'000'000'000);
    ASSERT_TRUE(levels.IsTopLevel());
    EXPECT_FALSE(levels.IsReadyToLevelUp());
    InventoryManager& holdings = *InventoryManager::instance;
    // Read after the large gain, so that only the next 7 stars are measured.
    const int coins = holdings.Count("Coin"), stars = holdings.Count("Experience");
    holdings.Put("Experience", 7);
    holdings.Take("Experience", 3);
    // At the top each star brings a coin and is still kept as a star. Taking 3 away leaves 4 more
    // stars than before, but takes no coin back.
    EXPECT_EQ(holdings.Count("Coin"), coins + 7);
    EXPECT_EQ(holdings.Count("Experience"), stars + 4);
    for (int level = 2; level <= levels.CurrentLevel(); ++level)
        EXPECT_FALSE(LevelManager::GetRewardForLevel(level).ItemsRewards.empty()) << level;
}

TEST(Levels, ABuildingIsAnnouncedAsNewButNoUpgradeOfOne) {
    for (const bool isUpgrade : {false, true}) {
        // The doubled braces are for fmt, which turns them into single ones; the one plain pair
        // receives true or false, which is valid JSON as it stands. The building needs level 2,
        // the level whose reward is read below.
        PatchContent(fmt::format(R"("SceneObject": {{"House_01_small_extended": {{
            "IsLevel": {}, "LevelRequirements": [{{"Id": "second", "Level": 2, "Count": 1}}]}}}})",
                                 isUpgrade));
        TestFarm farm;
        const RewardObject reward = LevelManager::GetRewardForLevel(2);
        const auto isThis = [](const GameDataItemWrapper& entry) { return entry.Id == "House_01_small_extended"; };
        EXPECT_EQ(std::ranges::any_of(reward.CombinedRewards, isThis), !isUpgrade);
    }
}

TEST(Levels, TheTownsLevelIsTheLastThatItsRatingHasReached) {
    PatchContent(R"("CityRatingLevel": {"city_0": {"CityRating": 50}})");
    TestFarm farm;
    // A rating of 10 is below even the 50 of the first level and still gives level 0, so there is
    // a level to read for it. Level 1 begins exactly at 100, and 99 is not enough.
    for (const auto& [rating, level] : {std::pair(10, 0), {99, 0}, {100, 1}, {100'000, 3}})
        EXPECT_EQ(CityLevelManager::instance->GetLevelByAmount(rating)->Level, level) << rating;
}

TEST(Unlocks, AGoodIsNewUntilItIsSeenAtItsLevelAndWithItsRequirement) {
    TestFarm farm;
    UnlockManager& unlocks = *UnlockManager::instance;
    EXPECT_FALSE(unlocks.IsNew("Mill", 1));
    unlocks.AddShownNewItem("Mill", 3);
    // Having been seen at level 3 is not enough while the mark for the requirement is missing.
    // With both marks it is old at 3, but new again at 4.
    EXPECT_TRUE(unlocks.IsNew("Mill", 3));
    unlocks.AddShownByRequirement("Mill");
    EXPECT_FALSE(unlocks.IsNew("Mill", 3));
    EXPECT_TRUE(unlocks.IsNew("Mill", 4));
    unlocks.AddShownNewItem("Mill", 5);
    // A lower level does not replace a higher one: after 5 and then 2, the good still counts as
    // seen at 5.
    unlocks.AddShownNewItem("Mill", 2);
    EXPECT_FALSE(unlocks.IsNew("Mill", 5));
    // Taking the requirement's mark away makes it new again, although its level stays recorded.
    unlocks.RemoveShownByRequirement("Mill");
    EXPECT_TRUE(unlocks.IsNew("Mill", 5));
}

}  // namespace
}  // namespace tests
