#include "game/settings/notifications/LocalNotificationsRegistration.h"

#include <utility>

namespace game {

LocalNotificationsRegistration::LocalNotificationsRegistration() {
    if (LocalNotificationService::Current)
        LocalNotificationService::Current->Initialize({{GameChannelId, "Default Game Channel", "Generic notifications"},
                                                       {NewsChannelId, "News Channel", "News feed notifications"}});
}

void LocalNotificationsRegistration::SendNotification(LocalNotification notification) const {
    if (notification.Channel.empty())
        notification.Channel = GameChannelId;
    if (LocalNotificationService::Current)
        LocalNotificationService::Current->Schedule(std::move(notification));
}

}  // namespace game
