#pragma once

#include <optional>
#include <string>

#include "engine/core/Callback.h"
#include "game/core/BaseManager.h"
#include "game/settings/notifications/LocalNotificationService.h"
#include "game/settings/notifications/NotificationPayload.h"

namespace game {

struct GameSettingsState;

/// Tells a player who is away what has happened on the farm, as far as they want to be told.
class NotificationManager : public BaseManager<NotificationManager> {
public:
    static constexpr std::string_view ChannelId = "game_channel0";

    /// Handed in by the planner. Sends all that is to be told, with or without the dynamic notifications.
    Callback<bool> Plan;

    void Initialize(PlayerState& state) override;
    void PostInitialize() override;

    /// As the game loses the focus, and as it gets it back.
    void RegisterMessages();
    void ClearMessages();

    /// Gives it the game's title, and its channel unless it has one.
    static void SendNotification(LocalNotification notification);
    static void SendNotificationWithDelay(int64_t delaySec, std::string message, const NotificationPayload& payload);
    /// In milliseconds since 1970.
    static void SendNotificationAtTimeMark(int64_t timeMark, std::string message, const NotificationPayload& payload);

    /// Data that this game didn't pack is ignored.
    void OnLocalNotificationClick(std::string id, std::string_view data);
    /// The one from which the game was last opened, or none.
    const UnpackedNotification* GetClickedNotification() const;

    bool GetNotificationsStatus() const;
    /// `source` says for analytics where the player has chosen it.
    void SetNotificationsEnabled(bool areEnabled, const std::string& source);
    /// Those about everyday work, besides the important ones.
    bool GetDynamicNotificationsStatus() const;
    void SetDynamicNotificationsEnabled(bool areEnabled);
    /// For a platform that asks the player itself.
    void OnRequestUserNotificationsAuthorizationWithResult(bool granted);

private:
    /// Once for each farm, when it has sent enough trucks to know what waiting is.
    void TryAskNotifications();

    GameSettingsState* _state = nullptr;
    std::optional<UnpackedNotification> _lastClickedNotification;
};

}  // namespace game
