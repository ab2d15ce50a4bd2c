/*
 * Checks what skipping a wait costs in gems and that analytics hear only of gems really spent.
 * Patched content sets three brackets of time, each with its own seconds per gem. The second test
 * goes through showing the price, asking whether it can be paid, paying and reporting.
 */
#include <limits>

#include "game/economy/InventoryManager.h"
#include "game/economy/SpeedupManager.h"
#include "tests/support/PatchedContent.h"
#include "tests/support/RecordedAnalytics.h"
#include "tests/support/TestFarm.h"

namespace tests {
namespace {

// The names are out of order on purpose: the brackets apply by TimeBound.
constexpr std::string_view ThreeBrackets = R"("SpeedUp": {"speedup_4": null,
    "speedup_1": {"TimeBound": 86400, "PricePeriod": 600},
    "speedup_2": {"TimeBound": 60, "PricePeriod": 30},
    "speedup_3": {"TimeBound": 3600, "PricePeriod": 60}})";

TEST(Speedups, EachBracketChargesItsOwnSeconds) {
    PatchContent(ThreeBrackets);
    // 7200 seconds cost 60 / 30 + 3540 / 60 + 3600 / 600 = 2 + 59 + 6 = 67. Fractions are dropped
    // at the end, so 90 seconds are 2.5 and cost 2, but the price never falls below 1. Beyond its
    // bound the last bracket goes on, and a huge time stops at a billion.
    const std::pair<float, int> cases[] = {{-5, 1},
                                           {45, 1},
                                           {60, 2},
                                           {90, 2},
                                           {7200, 67},
                                           {100'000, 221},
                                           {std::numeric_limits<float>::max(), 1'000'000'000}};
    for (const auto& [seconds, gems] : cases)
        EXPECT_EQ(SpeedupManager::GetPrice(seconds), gems) << seconds;
}

TEST(Speedups, OnlyWhatIsPaidIsReported) {
    struct Case {
        int Gems;
        bool AllFree, Works;
        int Left;
        std::vector<std::string> Events;
    };
    const std::string spent = "BucksSpent SpentType=SpeedUp_Building SpentName=Mill SpentGroup=Undefined Value=67";
    PatchContent(ThreeBrackets);
    for (const Case& c : {Case{67, false, true, 0, {spent}}, Case{66, false, false, 66}, Case{1, true, true, 1}}) {
        TestFarm farm;
        const auto& events = RecordedAnalytics::Start();
        InventoryManager::instance->Put("Boost", c.Gems);
        SpeedupManager::instance->AllFree = c.AllFree;
        // When everything is free the visible price is -1, a mark and not an amount.
        EXPECT_EQ(SpeedupManager::GetPriceVisual(7200), c.AllFree ? -1 : 67);
        EXPECT_EQ(SpeedupManager::CanSpeedUp(7200), c.Works);
        EXPECT_EQ(SpeedupManager::TrySpeedUp(7200, "Mill", SpeedUpTypes::Building), c.Works);
        EXPECT_EQ(InventoryManager::instance->Count("Boost"), c.Left);
        EXPECT_EQ(events, c.Events);
    }
}

}  // namespace
}  // namespace tests
