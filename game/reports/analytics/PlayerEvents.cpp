// The start, levels, windows, rewards, and what reaches the player from outside.

#include <fmt/format.h>

#include "engine/time/WallClock.h"
#include "game/configuration/DB.h"
#include "game/configuration/Evolution.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Mail.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Shop.h"
#include "game/configuration/documents/Tutorials.h"
#include "game/core/time/DateUtils.h"
#include "game/farm/SceneManager.h"
#include "game/farm/models/SceneObjectBase.h"
#include "game/farm/scene/ObjectCounts.h"
#include "game/farm/shop/UnlockManager.h"
#include "game/guidance/hints/TutorialHintBase.h"
#include "game/reports/analytics/Reporting.h"
#include "game/settings/notifications/NotificationPayload.h"
#include "game/store/rating/UIWindowRate.h"

namespace game::Reports {
namespace {

// A house counts for its own id and also for the id it evolves into next, so one house can add to
// two totals. With id A and an EvolutionObject of B it is counted both for A and for B, but not
// for what B may become later.
int CountHouses(std::string_view id) {
    const auto isOrBecomes = [id](const SceneObjectBase* house) {
        return house->Data().Id == id || (house->Data().EvolutionObject && house->Data().EvolutionObject->Id == id);
    };
    return static_cast<int>(std::ranges::count_if(
        ObjectCounts::GetObjectsWithConstructionsByType(cfg::SceneObjectType::House), isOrBecomes));
}

// With onlyThePlayers set, objects of the type that the player did not build are left out; without
// it, every object of the type counts.
int CountObjects(cfg::SceneObjectType type, bool onlyThePlayers) {
    const SceneManager& farm = *SceneManager::instance;
    return static_cast<int>(
        std::ranges::count_if(farm.GetObjectsByType<SceneObjectBase>(), [&](const SceneObjectBase* object) {
            return object->Data().Type == type && (!onlyThePlayers || farm.IsBuiltByPlayer(object->Id()));
        }));
}

/// The buildings that the level allows, and that are not built yet.
int CountFactoriesAvailable() {
    int available = 0;
    for (const cfg::ShopItem* item : DB::GetShopData(ShopPage::Devices)) {
        // The limit is looked up for the last stage of the item's evolution, and the built ones
        // are counted with their evolved forms, so an upgraded building still takes up its place.
        // An item without limits adds nothing.
        const auto locks = ObjectCounts::LevelForCount(GetEndChildResult(*item->SceneObject));
        const int missing = locks ? locks->Current.Count - ObjectCounts::CountWithEvolve(*item->SceneObject, false) : 0;
        // A shortfall is added as it is: 3 allowed and 1 built add 2. A surplus is dropped unless
        // the current and next limits are equal; then it is subtracted, so 2 allowed and 3 built
        // take 1 from the total.
        if (missing > 0 || (locks && locks->Current == locks->Next))
            available += missing;
    }
    // Subtracted surpluses can outweigh the shortfalls, and the report must not show a negative
    // number.
    return std::max(available, 0);
}

// A window that has no WindowName of its own is reported under the name of its node.
void SendWindowOpen(const UIOverlayBase& window, const std::string& page, PrevWindow source) {
    Send("WindowOpen", {{"WindowName", window.WindowName.empty() ? window.GetNode()->Name() : window.WindowName},
                        {"WindowType", page},
                        {"Subscription", SubscriptionIsActive()},
                        {"SubscriptionDaysLeft", SubscriptionDaysLeft()},
                        {"source", TextOf(source)}});
}

/// "12:05" on the device's clock, or "3.12:05" after three days away.
std::string TimeSlotOf(const NotificationPayload& payload) {
    using namespace std::chrono;
    // TimeMark is read as milliseconds and moved by the zone offset first, so that the day
    // boundary taken on the next line is the local midnight.
    const DateTime local = DateTime(milliseconds(payload.TimeMark)) + DateUtils::ZoneOffset();
    // The time since midnight is cut down to whole minutes: 12:05:59 becomes 12:05.
    const hh_mm_ss time(floor<minutes>(local - DateUtils::DateOf(local)));
    const auto* absence = std::get_if<MultipleDaysTarget>(&payload.Target);
    // The day count and its dot appear only when the target is a MultipleDaysTarget. Hours and
    // minutes are padded to two digits, so five past seven reads "07:05".
    return fmt::format("{}{:02}:{:02}", absence ? fmt::format("{}.", absence->Days) : "", time.hours().count(),
                       time.minutes().count());
}

}  // namespace

// Loading stages and tutorial steps share one stopwatch: each event reports the seconds since the
// previous event of either kind, and the first one counts from this subscription. A stage after 4
// seconds and a tutorial step 10 seconds later report 4 and 10.
void TimeDependentEvents(EventAggregator& hub, const Object* group) {
    // The handlers outlive this function and each holds its own copy of lap, so the time mark is
    // shared through a pointer; a plain captured value would give every copy a separate stopwatch.
    const auto lastEventTime = std::make_shared<std::chrono::nanoseconds>(WallClock::Uptime());
    const auto lap = [lastEventTime] {
        const auto now = WallClock::Uptime();
        // The exchange hands back the old mark while storing the new one. Fractions are cut off
        // and not carried over: 1.9 seconds report 1, and the next lap starts from now.
        return static_cast<int>((now - std::exchange(*lastEventTime, now)) / std::chrono::seconds(1));
    };
    hub.OnLoadingStatusChanged.Add(group, [lap](std::string stage) { Send(EventsData::LoadingStage(stage, lap())); });
    // Calling lap also restarts the stopwatch, so it must run exactly once per event sent.
    hub.OnTutorialAnalyticsStepCompleted.Add(group, [lap](std::string step, int type) {
        Send(EventsData::Tutorial{.StepName = step, .Duration = lap(), .Type = TextOf(EventsData::TutorialType(type))});
    });
}

void PlayerEvents(EventAggregator& hub, const Object* group) {
    hub.OnLevelUp.Add(group, [](int level) {
        // Decorations counts only what the player built, whereas Fields counts all fields. The
        // holdings are read when the event arrives, so they show the inventory as it stands at
        // that moment.
        Report()
            .Add({{"Level", level},
                  {"House", CountHouses("House_01_small")},
                  {"CozyHouse", CountHouses("House_02_small")},
                  {"NiceHouse", CountHouses("House_03_medium")},
                  {"SweetHouse", CountHouses("House_04_medium")},
                  {"BigHouse", CountHouses("House_05_large")},
                  {"LargeHouse", CountHouses("House_06_large")},
                  {"Decorations", CountObjects(cfg::SceneObjectType::Decor, true)},
                  {"Fields", CountObjects(cfg::SceneObjectType::Field, false)}})
            .AddHoldings(
                {"Wallpapers", "Waxpolish", "Paintbrush", "Bricks", "Planks", "Nails", "Shovel", "Pickaxe", "Axe"})
            .Add({{"FactoriesAvailable", CountFactoriesAvailable()}})
            .Send("LevelUp");
    });
}

void UiEvents(EventAggregator& hub, const Object* group) {
    // This event carries no source, so the main screen is given as the previous window.
    hub.OnWindowPageOpen.Add(
        group, [](UIOverlayBase* window, std::string page) { SendWindowOpen(*window, page, PrevWindow::MainScreen); });
    // Overlays with pages are reported by the page handler and universal windows by the content
    // handler. Skipping both here keeps one opening from being sent a second time by this handler.
    hub.OnActivateOverlayWithSource.Add(group, [](UIOverlayBase* overlay, PrevWindow source) {
        if (!overlay->HavePages() && !overlay->UniversalWindow())
            SendWindowOpen(*overlay, "Main", source);
    });
    // A universal window is reported each time its content is set; other windows are ignored here.
    hub.OnWindowSetContent.Add(group, [](UIOverlayBase* window) {
        if (window->UniversalWindow())
            SendWindowOpen(*window, "Main", PrevWindow::MainScreen);
    });
}

void RewardEvents(EventAggregator& hub, const Object* group) {
    hub.OnGetReward.Add(group,
                        [](const std::vector<ItemPileState>& reward, CurrencySource source, std::string sourceId) {
                            const cfg::CurrencySettings& roles = DB::CurrencySettings();
                            // These currencies are reported under fixed names whatever their item
                            // ids are, and with 0 when the reward lacks them.
                            const std::pair<const char*, std::string> currencies[] = {
                                {"Exp", roles.ExperienceItem.Id},      {"Coins", roles.SoftCurrencyItem.Id},
                                {"Bucks", roles.HardCurrencyItem.Id},  {"FairTicket", roles.FairTicketItem.Id},
                                {"FairBlue", roles.FairToken2Item.Id}, {"FairGreen", roles.FairToken1Item.Id},
                                {"FairRed", roles.FairToken0Item.Id},  {"NarrativeExp", roles.NarrativeCurrency.Id}};
                            // A free bonus replaces the source id it came with: any hard currency
                            // in the reward makes it "FreeBucks", otherwise it is "FreeCoins".
                            if (source == CurrencySource::FreeBonus)
                                sourceId = CountIn(reward, roles.HardCurrencyItem.Id) > 0 ? "FreeBucks" : "FreeCoins";

                            Report report;
                            report.Add({{"SourceType", TextOf(source)}, {"SourceName", sourceId}});
                            // The ids already reported by a fixed name are collected here, so this
                            // list must be complete before AddPiles uses it as its exceptions. A
                            // reward of 10 soft currency and 2 nails gives Coins 10, the other
                            // seven names 0, and the nails under their own id.
                            std::vector<std::string> named;
                            for (const auto& [name, itemId] : currencies)
                                report.Add({{name, CountIn(reward, named.emplace_back(itemId))}});
                            report.AddPiles(reward, named).Send(EventsData::RewardCollected::Name);
                        });
}

// The two handlers work together through one stored counter: enqueuing the rating window raises
// it, and a rating reads it as its SequenceNumber. From a counter at 0, a window enqueued twice
// and then rated 4 sends "1-4" with 2.
void RateUs(EventAggregator& hub, const Object* group) {
    static constexpr const char* Openings = "RateUsOpen";
    hub.OnRate.Add(group, [](int rate) {
        Send("RateUS", {{"Star", rate == 5 ? "5" : "1-4"},
                        {"SequenceNumber", UnlockManager::instance->GetAnalyticsCounter(Openings)}});
    });
    hub.OnEnqueueWindow.Add(group, [](UIWindowBase* window) {
        // The event fires for other windows too; the cast lets only the rating window raise the
        // counter.
        if (dynamic_cast<UIWindowRate*>(window))
            UnlockManager::instance->IncrementAnalyticsCounter(Openings, 1);
    });
}

void PostEvents(EventAggregator& hub, const Object* group) {
    // The message's id is left out of the report; only its type is sent.
    hub.OnMailMessageReceived.Add(group, [](std::string /*id*/, MessageTypes type) {
        Send("MessageReceived", {{"MessageType", TextOf(type)}});
    });
}

void NotificationEvents(EventAggregator& hub, const Object* group) {
    // The new state picks the event's name, so switching on and off are two separate events with
    // the same parameter.
    hub.OnNotificationsActivated.Add(group, [](bool activated, std::string source) {
        Send(activated ? "NotificationSubscription" : "NotificationUnsubscription", {{"Source", source}});
    });
    hub.OnNotificationClicked.Add(group, [](const UnpackedNotification& notification) {
        Send("NotificationOpen", {{"NotificationName", notification.Id},
                                  {"MessageType", TextOf(notification.Payload.Type)},
                                  {"TimeSlot", TimeSlotOf(notification.Payload)}});
    });
}

void ReminderEvents(EventAggregator& hub, const Object* group) {
    // Builds one handler per event name. The name is captured as a pointer, which stays valid
    // because the callers below pass string literals.
    const auto report = [](const char* event) {
        return [event](TutorialHintBase* hint) { Send(event, {{"Type", TextOf(*hint->Data.Type)}}); };
    };
    hub.OnHintShown.Add(group, report("ReminderShow"));
    hub.OnHintOpened.Add(group, report("ReminderOpen"));
    hub.OnHintAccepted.Add(group, report("ReminderAccept"));
    // A search that did not come from a hint has no HintType and sends nothing.
    hub.OnFinderFinished.Add(group, [](FindStateBase* state) {
        if (const auto& type = static_cast<FindStateHint*>(state)->HintType)
            Send("ReminderComplete", {{"Type", TextOf(*type)}});
    });
}

}  // namespace game::Reports
