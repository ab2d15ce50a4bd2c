#pragma once

#include "game/settings/notifications/LocalNotificationService.h"

namespace game {

/// Stands in for the platform on a desktop: it shows nothing, and keeps the plan in "notifications.jsonl" in the data
/// folder, a notification to a line. Trouble with the file is logged, and never reaches the game.
class NotificationFile : public LocalNotificationService {
public:
    /// The id of the notification that counts as tapped at the next start.
    static inline std::optional<int> Tapped;

    static std::vector<LocalNotification> Pending();

    void Initialize(const std::vector<NotificationChannel>& /*channels*/) override {}
    void Schedule(LocalNotification notification) override;
    void RemoveAll() override;
    std::optional<LocalNotification> TakeLaunchNotification() override;

private:
    int _lastId = 0;
};

}  // namespace game
