#include "game/configuration/DB.h"
#include "game/configuration/documents/Store.h"
#include "game/economy/InventoryManager.h"
#include "game/store/billing/OfferData.h"
#include "game/store/offers/OfferWindows.h"
#include "game/store/offers/TriggerOffersManager.h"
#include "tests/support/InterfaceFarm.h"
#include "tests/support/PatchedContent.h"

namespace tests {
namespace {

using namespace std::chrono_literals;
using Moment = cfg::OfferTriggerTypeType;

constexpr const char* TrialOffers = R"(
    "TriggerOfferSettings": {"Offers": {
        "BaseCooldown": "02:00:00", "NonPayingExtraTimer": "01:00:00", "PrevOfferExtraTimer": "03:00:00"}},
    "TriggerOffer": {"StorageUpgrade": {"Requirement": "true", "Limit": 3, "CooldDown": "10:00:00", "Delay": 2},
                     "BankSoft": {"Requirement": "true"}})";

bool OfferForStorage() {
    return TriggerOffersManager::instance->TryShowOffer(Moment::StorageUpgrade, PrevWindow::Inventory);
}

TEST(TriggerOffers, KeepTheirLimitAndTheirPauses) {
    using enum TriggeredOfferActions;
    const struct {
        const char* LastShown;
        int Times;
        TriggeredOfferActions Answer;
        bool HasPaid;
        std::optional<std::chrono::hours> Pause;
    } cases[] = {
        {"HeroUpgrade", 1, Rejected, true, 2h},     {"HeroUpgrade", 1, Rejected, false, 3h},
        {"HeroUpgrade", 1, Bought, true, 5h},       {"HeroUpgrade", 9, Bought, false, 6h},
        {"StorageUpgrade", 2, Rejected, true, 10h}, {"StorageUpgrade", 3, Rejected, true, {}},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(&each - cases);
        PatchContent(TrialOffers);
        InterfaceFarm farm;
        const int64_t now = TimeUtils::CurrentUnixTime();
        farm.State.BillingState.PlayerIsPaying = each.HasPaid;
        farm.State.BillingState.TriggerOfferState.ShownOffers = {{each.LastShown, each.Times, now, each.Answer},
                                                                 {"FairTickets", 1, now - 1, Bought}};
        farm.Time.Advance(each.Pause.value_or(999h) - 1s);
        EXPECT_FALSE(OfferForStorage());
        farm.Time.Advance(1s);
        EXPECT_EQ(OfferForStorage(), each.Pause.has_value());
    }
}

TEST(TriggerOffers, NeedTheirRequirementAndAPrice) {
    PatchContent(TrialOffers);
    InterfaceFarm farm;
    // There are no offers at all, one for a later level, and one of a store that isn't there.
    for (Moment moment : {Moment::None, Moment::HeroUpgrade, Moment::BankSoft})
        EXPECT_FALSE(TriggerOffersManager::instance->TryShowOffer(moment, PrevWindow::Bank));
}

TEST(TriggerOffers, SayWhatCameOfAPurchase) {
    const std::tuple<const char*, int, OfferResult> cases[] = {{"", 0, OfferResult::NotForSale},
                                                               {"HeroUpgrade", 1, OfferResult::CannotPay},
                                                               {"HeroUpgrade", 0, OfferResult::Bought},
                                                               {"BankSoft", 0, OfferResult::Offline}};
    for (const auto& [shown, missing, result] : cases) {
        SCOPED_TRACE(testing::Message() << shown << missing);
        InterfaceFarm farm;
        const GameData& data = DB::instance->GameData;
        const int gems = data.GetTriggerOffer("HeroUpgrade").CustomPurchase->Price->Count - missing;
        InventoryManager::instance->Put(InventoryManager::HardCurrency(), gems);
        if (*shown)
            TriggerOffersManager::instance->HandleOfferShown(data.GetTriggerOffer(shown));
        EXPECT_EQ(TriggerOffersManager::instance->TryBuyOffer(), result);
        EXPECT_EQ(InventoryManager::instance->Count(InventoryManager::HardCurrency()),
                  result == OfferResult::Bought ? 0 : gems);
    }
}

TEST(TriggerOffers, WaitTheirWholeDelayAnewAfterALessonAndCountWhenSeen) {
    PatchContent(TrialOffers);
    InterfaceFarm farm;
    bool inLesson = false;
    farm.Manager.AddActivity(Activity::Tutorial, &farm, [&] { return inLesson; });
    const auto shows = [] { return TriggerOffersManager::instance->GetShowCount("StorageUpgrade"); };

    ASSERT_TRUE(OfferForStorage());
    EXPECT_FALSE(OfferForStorage());
    RunSeconds(1.5f);
    inLesson = true;
    farm.Hub.HandleActivityStart();
    RunSeconds(5);
    inLesson = false;
    farm.Hub.HandleActivityEnd();
    RunSeconds(1.5f);
    EXPECT_EQ(shows(), 0);
    RunSeconds(1);
    EXPECT_TRUE(farm.Manager.GetTop<UIWindowTriggerOffers>());
    EXPECT_EQ(shows(), 1);
}

TEST(OfferWindows, ACountdownEndsWithItsPanel) {
    InterfaceFarm farm;
    const CaughtLog log;
    const Ref window = farm.Manager.EnqueueWindow<UIWindowOffers>(PrevWindow::MainScreen);
    for (int frames = 44; frames < 52; ++frames) {  // one of them is the countdown's
        window->SetContent({.Prefab = "ui_offer_panel_goods"});
        RunFrames(frames);
        window->SetContent({.Prefab = "ui_offer_panel_old"});
        RunFrames(2);
    }
    EXPECT_THAT(log.Lines, testing::IsEmpty());
}

}  // namespace
}  // namespace tests
