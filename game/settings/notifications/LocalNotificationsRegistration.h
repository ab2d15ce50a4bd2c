#pragma once

#include "game/settings/notifications/LocalNotificationService.h"

namespace game {

/// Sends notifications under a title of their own, past the farm's plan, and has a channel for news.
class LocalNotificationsRegistration {
public:
    static constexpr const char* NewsChannelId = "news_channel2";
    /// Not registered yet, as nobody sends reminders there.
    static constexpr const char* ReminderChannelId = "reminder_channel1";

    /// Makes the channels known to the platform.
    LocalNotificationsRegistration();

    /// Schedules the notification as it is, in the game's channel unless it names one.
    void SendNotification(LocalNotification notification) const;
};

}  // namespace game
