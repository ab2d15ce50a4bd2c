/*
 * Checks what players are given: goods that must fit into the storage, free gifts with a shared
 * timer, the teaser that points to them, and random drops. The gifts come from patched content,
 * which two of the tests share. The drops are rolled many times and their shares compared with the
 * weights, since a single roll proves nothing.
 */
#include "game/configuration/documents/Store.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/orders/Drops.h"
#include "game/store/bank/UIBankTeaser.h"
#include "tests/support/InterfaceFarm.h"
#include "tests/support/PatchedContent.h"

namespace tests {
namespace {

using namespace std::chrono_literals;

// Two gifts share one timer group. The third needs a level above 5, so a new farm is offered two.
constexpr std::string_view FreeGifts = R"x("FreeBankOptions": {
    "coins": {"TimerGroup": "daily", "Reward": [{"Id": 1, "Item": "Coin", "Count": 10}]},
    "purse": {"TimerGroup": "daily", "Reward": [{"Id": 1, "Item": "Coin", "Count": 500}]},
    "later": {"Requirement": "level('player') > 5", "Reward": [{"Id": 1, "Item": "Boost", "Count": 1}]}})x";

TEST(Rewards, GoodsThatMustFitAreGivenAllOrNone) {
    // Coins take no place, so 6 places are just enough for the 6 planks. With 5 the coins are held
    // back as well, and the sum stays 0.
    for (const auto& [space, fits] : {std::pair(5, false), {6, true}}) {
        TestFarm farm;
        InventoryManager& inventory = *InventoryManager::instance;
        inventory.Put(InventoryManager::InventorySpace(), space);
        EXPECT_EQ(RewardManager::TryGiveItems({{"Coin", 3}, {"Planks", 6}}, CurrencySource::Quest), fits);
        EXPECT_EQ(inventory.Count("Coin") + inventory.Count("Planks"), fits ? 9 : 0);
    }
}

TEST(Rewards, GiftsOfOneGroupShareOneTakeADay) {
    PatchContent(FreeGifts);
    TestFarm farm;
    RewardManager& rewards = *RewardManager::instance;
    const auto coinsAfter = [&](const char* gift) {
        rewards.RedeemFreeOption(gift);
        return InventoryManager::instance->Count("Coin");
    };
    EXPECT_EQ(rewards.GetAvailableOptions(false).size(), 2u);
    EXPECT_EQ(coinsAfter("coins"), 10);
    farm.Time.Advance(11h);
    // The purse is refused because the coins were taken from the same group, so the count stays at
    // 10. After 13 hours in all it is given: the wait is shorter than 24 hours from the last take.
    EXPECT_EQ(coinsAfter("purse"), 10);
    farm.Time.Advance(2h);
    EXPECT_EQ(coinsAfter("purse"), 510);
    rewards.ResetFreeOption("coins");
    // Resetting one gift frees its group at once, without waiting for the timer.
    EXPECT_EQ(coinsAfter("coins"), 520);
}

TEST(Rewards, TheTeaserShowsWhileTheBankHasAGift) {
    PatchContent(FreeGifts);
    InterfaceFarm farm;
    const Ref teaser = UIManager::CreateView<UIBankTeaser>("Hud/BankTeaser", farm.Manager.OverlayRoot);
    // Raises the event that makes the teaser look again, then runs some long frames so that the
    // change is done before the part is read.
    const auto shows = [&](std::string_view part) {
        farm.Hub.OnAllOverlaysDeactivated.Raise();
        RunFrames(10, Clock::LongestFrame);
        return teaser->GetNode()->FindDeep(part)->IsActive();
    };
    EXPECT_TRUE(shows("_toBankButton") && shows("_newOptionsGroup"));
    // Seeing one gift is enough to end the mark for new ones, though the purse is there too.
    // Taking it ends the offer, because the purse shares its timer.
    RewardManager::instance->OptionSeen("coins");
    EXPECT_TRUE(shows("_toBankButton") && shows("_freeOptionsGroup") && !shows("_newOptionsGroup"));
    RewardManager::instance->RedeemFreeOption("coins");
    EXPECT_FALSE(shows("_toBankButton"));
}

TEST(Drops, TaxesFollowTheirRatesAndAPumpUpToItsLimit) {
    struct Case {
        int Pump;
        bool CurrencyOnly;
        std::string Item;
        double Share;
    };
    PatchContent(R"("TaxPoolSettings": {"Taxes": {"ChancePumpIncrement": 0.5, "MaxDropPump": 2, "Drops": [
        {"Id": "a", "Item": "Planks", "Count": 1, "Rate": 1},
        {"Id": "b", "Item": "Nails", "Count": 1, "Rate": 0, "ChancePump": true}]}})");
    TestFarm farm;
    // The pump adds 0.5 to the weight of the nails for each point, up to 2. Planks weigh 1, so a
    // pump of 2 gives 1 / (1 + 1) = 0.5, and 10 gives 2 / (1 + 2) and not 5 / 6. CurrencyOnly
    // yields coins, which are not among the drops at all.
    for (const Case& c : {Case{0, false, "Nails", 0}, Case{2, false, "Nails", 0.5}, Case{10, false, "Nails", 2.0 / 3},
                          Case{0, true, "Coin", 1}}) {
        // With this many rolls a share of one half strays by about 0.011 on average, so the
        // tolerance of 0.05 rarely fails by chance.
        constexpr int Rolls = 2000;
        double share = 0;
        for (int roll = 0; roll < Rolls; ++roll)
            share += TaxRollGenerator::Roll(c.Pump, c.CurrencyOnly)->Item.Id == c.Item ? 1.0 / Rolls : 0;
        EXPECT_NEAR(share, c.Share, 0.05) << c.Pump;
    }
    // With nothing to draw from, one of them returns an empty result and the other throws.
    EXPECT_FALSE(DropManager::Roll({}));
    EXPECT_THROW(PoolRollHelper::Roll({}), ContentError);
}

}  // namespace
}  // namespace tests
