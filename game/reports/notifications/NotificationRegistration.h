#pragma once

#include <set>
#include <string>
#include <vector>

#include "engine/core/Random.h"
#include "game/core/BaseManager.h"
#include "game/reports/notifications/NotificationEstimators.h"

namespace game {

struct BaseMailMessage;

/// Plans what a player who leaves is told, and when. Notifications come only at the configured marks, one at each:
/// dynamic ones so many minutes after leaving, static ones and the reminders to come back at times of day.
class NotificationRegistration : public BaseManager<NotificationRegistration> {
public:
    void Initialize(PlayerState& state) override;

    /// Plans and sends all. Times of day like "18:30" take the place of the configured ones. Mail counts as dynamic.
    void RegisterNotifications(std::vector<std::string> timeMarks, bool enableDynamic);

    // For trying notifications out

    /// Plans one as if its event were so far away. `None` plans the reminders.
    void CreateNotification(cfg::NotificationEvent eventType, float minutes);
    /// Sends the plan, which is empty afterwards.
    void CreateNotifications();
    /// Plans one such notification and sends the plan.
    void RegisterNotification(cfg::NotificationEvent eventType, float minutes);
    /// Writes what was sent, and is still to come, into the log.
    static void PrintRegisteredNotifications();

private:
    struct NotificationObject {
        cfg::NotificationLocaleCommonType Type;
        cfg::NotificationEvent EventType;
        /// In milliseconds: the delay of a dynamic one, and of the others the moment.
        int64_t FireDate;
        NotificationTarget Target;
        int Priority;
        const std::vector<cfg::StringElement>* Messages;
    };

    void RegisterMail(const BaseMailMessage& message);
    void RegisterAll(cfg::NotificationLocaleCommonType type, const NotificationEstimators& estimators);
    void RegisterKind(const cfg::NotificationLocale& kind, const Estimate& estimate);
    void RegisterRetention();
    void Register(NotificationObject notification);
    /// Draws a text. None comes again before the others of its kind have been used.
    std::string GetRandomLocale(const NotificationObject& notification);

    std::vector<NotificationObject> _notificationsForRegister;
    std::vector<std::string> _timeMarks;
    std::set<std::string> _usedLocales;
    /// A source of its own, so that leaving the game changes nothing that is drawn in play.
    Random _random{0};
};

}  // namespace game
