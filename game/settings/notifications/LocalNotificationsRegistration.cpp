#include "game/settings/notifications/LocalNotificationsRegistration.h"

#include <utility>

#include "game/settings/notifications/NotificationManager.h"

namespace game {

LocalNotificationsRegistration::LocalNotificationsRegistration() {
    if (LocalNotificationService::Current)
        LocalNotificationService::Current->Initialize(
            {{std::string(NotificationManager::ChannelId), "Default Game Channel", "Generic notifications"},
             {NewsChannelId, "News Channel", "News feed notifications"}});
}

void LocalNotificationsRegistration::SendNotification(LocalNotification notification) const {
    if (notification.Channel.empty())
        notification.Channel = NotificationManager::ChannelId;
    if (LocalNotificationService::Current)
        LocalNotificationService::Current->Schedule(std::move(notification));
}

}  // namespace game
