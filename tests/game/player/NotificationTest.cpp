/*
 * Checks which notifications are planned, when they are due and when the player is asked about
 * them. Most tests put a recording service in place of the platform's, let the planner or the
 * manager register messages and read back the payloads. The later ones ask the estimates directly:
 * when the daily gift returns, and when running production will cover an order.
 */
#include "game/configuration/documents/Mail.h"
#include "game/configuration/documents/Store.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/reports/notifications/NotificationEstimators.h"
#include "game/reports/notifications/NotificationRegistration.h"
#include "game/settings/notifications/NotificationManager.h"
#include "game/settings/notifications/UIWindowDialoguePlayer.h"
#include "game/settings/window/UIWindowSettings.h"
#include "tests/game/production/WorkingFarm.h"
#include "tests/support/InterfaceFarm.h"

namespace tests {
namespace {

using namespace std::chrono_literals;

// Keeps what is scheduled in the order it comes. RemoveAll empties the list, so after a new plan
// it holds only that plan.
struct RecordedNotifications : LocalNotificationService {
    void Initialize(const std::vector<NotificationChannel>&) override {}
    void Schedule(LocalNotification notification) override { Sent.push_back(std::move(notification)); }
    void RemoveAll() override { Sent.clear(); }
    std::optional<LocalNotification> TakeLaunchNotification() override { return std::nullopt; }

    // Throws for a missing entry or unreadable data, so a test fails there instead of reading past
    // the end.
    NotificationPayload Payload(size_t index) const { return NotificationPayload::Unpack(Sent.at(index).Data).value(); }

    std::vector<LocalNotification> Sent;
};

TEST(Notifications, ComeAtTheFirstMarkAfterTheirEvent) {
    WorkingFarm farm;
    RecordedNotifications service;
    // An event waits for the next mark: 1 minute goes to 5, 45 goes to 60, and 60 falls on its
    // mark exactly. 481 is past the last mark, so nothing is sent, which is noted as 0. The time
    // mark is in milliseconds, hence the division by 60'000.
    for (const auto& [minutes, mark] : {std::pair(1, 5), {45, 60}, {60, 60}, {481, 0}}) {
        service.RemoveAll();
        NotificationRegistration::instance->RegisterNotification(cfg::NotificationEvent::CanCollect, minutes);
        EXPECT_EQ(service.Sent.empty() ? 0 : service.Payload(0).TimeMark / 60'000, mark) << minutes;
    }
}

TEST(Notifications, ShareNoMarkAndRepeatNoTextEarly) {
    WorkingFarm farm;
    RecordedNotifications service;
    NotificationRegistration& planner = *NotificationRegistration::instance;
    // Two rounds of three requests must end as just two notifications, and the second may not
    // repeat the text of the first.
    for (int leaving = 0; leaving < 2; ++leaving) {
        planner.CreateNotification(cfg::NotificationEvent::CanCollect, 20);
        planner.CreateNotification(cfg::NotificationEvent::VazezaziArrived, 50);
        planner.RegisterNotification(cfg::NotificationEvent::ProdNoQueue, 30);
    }
    ASSERT_EQ(service.Sent.size(), 2u);
    EXPECT_EQ(service.Payload(0).Target, NotificationTarget(SpecialTarget::Vazezazi));
    EXPECT_NE(service.Sent[0].Body, service.Sent[1].Body);
}

TEST(Notifications, AreAskedAboutUntilThePlayerAnswers) {
    InterfaceFarm farm;
    // The count stands right at the threshold, so the next truck is enough to bring up the
    // question.
    farm.State.SalesTruckState.timesSent = DB::NotificationSettings().StartAfterTruckSent;
    // A reference, so it shows the state as it is at each check.
    const bool& isAsked = farm.State.GameSettingsState.NotificationsAskedFor;
    farm.Manager.EnqueueWindow<UIWindowSettings>();
    farm.Settle();
    // The settings window is on top, so the question has to wait. Two trucks are sent to show that
    // it is still put only once: nothing is left open at the end.
    for (int truck = 0; truck < 2; ++truck)
        farm.Hub.HandleSalesTruckSent(truck);
    farm.Settle();
    EXPECT_FALSE(isAsked);
    farm.Manager.DeactivateTop();
    farm.Settle();
    ASSERT_TRUE(farm.Manager.IsTop<UIWindowDialoguePlayer>());
    // Being shown does not count as asked; only an answer sets the flag, and a refusal is an
    // answer too.
    EXPECT_FALSE(isAsked);
    farm.Manager.GetTop()->GetNode()->FindDeep("_noButton")->Get<UIButton>()->OnClick.Raise();
    EXPECT_TRUE(isAsked);
    farm.Manager.DeactivateTop(true);
    farm.Settle();
    EXPECT_FALSE(farm.Manager.GetTop());
}

TEST(Notifications, FollowThePlayersChoice) {
    WorkingFarm farm;
    farm.Staff(farm.Field());
    ASSERT_EQ(farm.Field().TryStartNew(RecipeFor("Wheat"), 0), ProductionResult::Done);
    RecordedNotifications service;
    NotificationManager& manager = *NotificationManager::instance;

    // Registering plans anew with the current settings, so it is called after each change: the
    // field's message comes first, then a general one without the dynamic kind, then none at all.
    manager.RegisterMessages();
    EXPECT_EQ(service.Payload(0).Type, cfg::NotificationEvent::FieldNoSpace);
    EXPECT_EQ(service.Payload(0).Target, NotificationTarget(SlotNotificationTarget{farm.Field().Id(), "Field"}));
    manager.SetDynamicNotificationsEnabled(false);
    manager.RegisterMessages();
    EXPECT_EQ(service.Payload(0).Type, cfg::NotificationEvent::MultipleDays);
    manager.SetNotificationsEnabled(false, "settings");
    manager.RegisterMessages();
    EXPECT_TRUE(service.Sent.empty());

    // Data that is not a payload of ours, be it empty, a list or an object with a wrong type, must
    // be passed over without throwing and leave no clicked notification.
    for (const char* foreign : {"", "[]", R"({"type":"3"})"})
        manager.OnLocalNotificationClick("1", foreign);
    EXPECT_FALSE(manager.GetClickedNotification());
}

TEST(Notifications, AnnounceTheDailyGiftForWhenItComes) {
    // Five hours west of UTC in POSIX notation, so the local day does not change with the UTC day.
    // It is set before the farm is made.
    const TimeZone zone("WEST+5");
    WorkingFarm farm;
    RewardManager& gifts = *RewardManager::instance;
    const std::string gift = gifts.GetAvailableOptions(false).at(0)->Id;
    gifts.RedeemFreeOption(gift);
    const auto announced = NotificationEstimators().When(cfg::NotificationEvent::DailyBonusUpdated);
    ASSERT_TRUE(announced);
    // Stops one second short of the announced time, where the gift must still count as taken. One
    // second later it must be free again.
    farm->Time.Advance(std::chrono::seconds(std::lround(announced->TimeLeft)) - 1s);
    EXPECT_TRUE(gifts.FreeRewardTaken(gift));
    farm->Time.Advance(1s);
    EXPECT_FALSE(gifts.FreeRewardTaken(gift));
}

TEST(Notifications, KnowWhenAnOrderCanBeFilled) {
    WorkingFarm farm;
    farm.Give("Egg", 2);
    const ProductionSnapshot production{{{"Egg", 1}}, {{"Egg", {30, 60, 90}}}};
    // 2 eggs held and 1 finished make 3. For 5, two more are needed, and the second is done at 60;
    // two piles of the same item add up to 6 and wait until 90. There is no time for 3, which is
    // covered already, for 7, which is one more than will ever be made, or for corn, which nobody
    // makes.
    const std::pair<std::vector<ItemPileState>, std::optional<float>> cases[] = {{{{"Egg", 5}}, 60},
                                                                                 {{{"Egg", 4}, {"Egg", 2}}, 90},
                                                                                 {{{"Egg", 3}}, {}},
                                                                                 {{{"Egg", 7}}, {}},
                                                                                 {{{"Egg", 5}, {"Corn", 1}}, {}}};
    for (const auto& [asked, seconds] : cases) {
        RequestState request;
        request.RequestItems = asked;
        EXPECT_EQ(production.GetRequestTime(request), seconds);
    }
}

}  // namespace
}  // namespace tests
