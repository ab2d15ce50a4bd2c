// Script functions for trying notifications out.

#include <cmath>

#include <fmt/chrono.h>
#include <spdlog/spdlog.h>

#include "engine/core/Describe.h"
#include "game/configuration/documents/Mail.h"
#include "game/core/time/DateUtils.h"
#include "game/reports/notifications/NotificationEstimators.h"
#include "game/reports/notifications/NotificationRegistration.h"
#include "game/scripting/LuaRegistrator.h"
#include "game/settings/notifications/LocalNotificationsRegistration.h"
#include "game/settings/notifications/NotificationManager.h"

namespace game {
namespace {

/// Plans as if the times of day for notifications came every `period` seconds from now on.
void TestNotifyRegister(float period, int times) {
    const int64_t now = TimeUtils::TotalSeconds(DateUtils::LocalNow());  // marks are read by the device's clock
    std::vector<std::string> marks;
    // Starts at 1, so the first mark lies one period ahead: a period of 90 gives 90, 180 and 270
    // s. With `times` at 0 the list stays empty, and the configured marks apply instead.
    for (int mark = 1; mark <= times; ++mark) {
        // `now` is already local time, so gmtime only splits it and shifts no time zone again. The
        // date is dropped: 90 s after 23:59:30 is "0:1:0".
        const std::tm time = fmt::gmtime(std::time_t{now + std::llround(mark * period)});
        marks.push_back(fmt::format("{0}:{1}:{2}", time.tm_hour, time.tm_min, time.tm_sec));
    }
    // These marks steer only static notifications and reminders. Dynamic ones keep their
    // configured delays, and static ones still wait out the dead zone, so marks within it are
    // passed over for them.
    NotificationRegistration::instance->RegisterNotifications(std::move(marks), true);
    NotificationRegistration::PrintRegisteredNotifications();
}

// Goes straight to the news channel, past NotificationManager and the plan. The delay is in
// seconds.
void SendNews(std::string title, std::string body, int delay) {
    const int64_t moment = TimeUtils::CurrentUnixTimePlusSeconds(static_cast<float>(delay));
    LocalNotificationsRegistration().SendNotification({.Title = std::move(title),
                                                       .Body = std::move(body),
                                                       .Channel = LocalNotificationsRegistration::NewsChannelId,
                                                       .DeliveryTime = moment});
}

// Replays the click that NotificationManager has on record, with its payload packed again; without
// one nothing happens.
void TestNotifyClick() {
    NotificationManager& notifications = *NotificationManager::instance;
    if (const UnpackedNotification* clicked = notifications.GetClickedNotification())
        notifications.OnLocalNotificationClick(clicked->Id, clicked->Payload.Pack());
}

// Only logs the estimates; nothing is planned or sent.
void TestRequestTimes() {
    using enum cfg::NotificationEvent;
    const NotificationEstimators estimators;
    for (const cfg::NotificationEvent event : {VazezaziReady, RequestReady}) {
        const std::optional<Estimate> estimate = estimators.When(event);
        spdlog::info("{}: {}", NameOf(event), estimate ? fmt::format("in {} s", estimate->TimeLeft) : "not in sight");
    }
}

// Constructing this object hands the function over, before any script is filled. The lambda must
// capture nothing, as LuaRegistrator takes a plain function pointer. Scripts know the functions by
// the strings, which need not match the C++ names.
const LuaRegistrator notificationFunctions([](Script& script) {
    script.Register("testNotifyRegister", TestNotifyRegister);
    script.Register("sendNotificaton",
                    [](int delay) { NotificationManager::SendNotificationWithDelay(delay, "test notif", {}); });
    script.Register("sendNews", SendNews);
    script.Register("testNotifyClick", TestNotifyClick);
    script.Register("testRequestTimers", TestRequestTimes);
});

}  // namespace
}  // namespace game
