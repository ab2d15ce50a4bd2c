#include "game/analytics/AnalyticsManager.h"
#include "game/analytics/EventsData.h"
#include "tests/support/RecordedAnalytics.h"
#include "tests/support/TestFarm.h"

namespace tests {
namespace {

using testing::ElementsAre;

TEST(Analytics, ARecordSendsItsOwnFieldsFirstAndSomeUnderOtherNames) {
    TestFarm farm;
    const auto& events = RecordedAnalytics::Start();
    EventsData::PurchaseCompleted purchase;
    purchase.ItemId = "chest";
    purchase.TimeLeft = 5;
    AnalyticsLocator::Current().LogEvent(purchase);
    AnalyticsLocator::Current().LogEvent(EventsData::QuestGet{{"eggs", 2, EventsData::AnalyticsQuestType::Narrative}});
    EXPECT_THAT(events,
                ElementsAre("PurchaseCompleted TimeLeft=5 BundleName=chest SourceType= Trigger= PreviousWindow= "
                            "Subscription= SubscriptionDaysLeft=0 SequenceNumber=0 Price=0 OffersAvailable=0",
                            "QuestGet QuestId=eggs TasksCount=2 QuestType=Narrative Chapter=0"));
}

TEST(Analytics, OnlyCoinsAndGemsCountAsSpending) {
    TestFarm farm;
    const auto& events = RecordedAnalytics::Start();
    for (const char* currency : {"cOIN", "FairTicket"})
        AnalyticsManager::instance->SpendCurrency(currency, CurrencySource::BuyBuilding, "Mill", 7);
    EXPECT_THAT(events, ElementsAre("CoinsSpent SpentType=BuyBuilding SpentName=Mill SpentGroup=Undefined Value=7"));
}

TEST(Analytics, EachGroupStartsOnceAndNumbersItsEventsInTheSave) {
    struct Group : AnalyticsEventBase {
        void Start() override {
            AnalyticsEventBase::Start();
            AnalyticsLocator::Current().LogEvent("Start", "Number", GetSequenceNumber("starts"));
        }
    };
    TestFarm farm;
    farm.State.UnlockState.AnalyticsCounters["starts"] = 4;
    const auto& events = RecordedAnalytics::Start();
    std::vector<Own<AnalyticsEventBase>> groups;
    groups.push_back(Make<Group>());
    groups.push_back(Make<Group>());
    AnalyticsManager::instance->StartLog(std::move(groups));
    EXPECT_THAT(events, ElementsAre("Start Number=5"));
    AnalyticsManager::instance->Initialize(farm.State);
    EXPECT_THAT(events, ElementsAre("Start Number=5", "Start Number=6"));
}

}  // namespace
}  // namespace tests
