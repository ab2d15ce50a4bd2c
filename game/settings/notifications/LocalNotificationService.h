#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace game {

/// A kind of notifications, which are shown alike and can be silenced together.
struct NotificationChannel {
    std::string Id, Name, Description;
    bool ShowsBadge = true, ShowsLights = false, Vibrates = true;
    bool HighPriority = false, PopsUp = true, IsPublic = true;
};

struct LocalNotification {
    int Id = 0;  ///< given by the service
    std::string Title, Body, Channel;
    int64_t DeliveryTime = 0;  ///< by the device's clock, in milliseconds since 1970
    std::string Data;
    std::string SmallIcon = "icon_small", LargeIcon = "icon_big";
    bool AutoCancel = true;
    std::optional<int> BadgeNumber;
    bool Reschedule = false;
};

/// What the platform does for a game that is closed: it shows a notification at its time, and starts the game when the
/// player taps it.
class LocalNotificationService {
public:
    /// The service that lives now. While it is null, nothing is scheduled.
    static inline LocalNotificationService* Current = nullptr;

    LocalNotificationService() { Current = this; }
    LocalNotificationService(const LocalNotificationService&) = delete;
    virtual ~LocalNotificationService() { Current = nullptr; }

    virtual void Initialize(const std::vector<NotificationChannel>& channels) = 0;
    virtual void Schedule(LocalNotification notification) = 0;
    /// Removes the pending notifications, and those that are shown.
    virtual void RemoveAll() = 0;
    /// The notification from which the game was started. Only the first call returns it.
    virtual std::optional<LocalNotification> TakeLaunchNotification() = 0;
};

}  // namespace game
