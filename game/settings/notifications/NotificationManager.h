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

    /// Sends all that is to be told, with or without the dynamic notifications. The planner hands this in.
    Callback<bool> Plan;

    void Initialize(PlayerState& state) override;
    void PostInitialize() override;

    /// Plans what the player is told while they are away. Called as the game loses the focus.
    void RegisterMessages();
    /// Takes the plan back. Called as the game gets the focus again.
    void ClearMessages();

    /// Schedules a notification, under the game's title and in its channel unless the notification has one.
    static void SendNotification(LocalNotification notification);
    static void SendNotificationWithDelay(int64_t delaySec, std::string message, const NotificationPayload& payload);
    /// The time mark is in milliseconds since 1970.
    static void SendNotificationAtTimeMark(int64_t timeMark, std::string message, const NotificationPayload& payload);

    /// Called for the notification from which the game was opened. Data that this game didn't pack is ignored.
    void OnLocalNotificationClick(std::string id, std::string_view data);
    /// The notification from which the game was last opened; null if there is none.
    const UnpackedNotification* GetClickedNotification() const;

    /// Takes the player's answer to the carter, who doesn't ask again.
    void AnswerQuestion(bool isYes);
    bool GetNotificationsStatus() const;
    /// The `source` tells analytics where the player has chosen so.
    void SetNotificationsEnabled(bool areEnabled, const std::string& source);
    /// Whether the player also wants the dynamic notifications, which are about everyday work.
    bool GetDynamicNotificationsStatus() const;
    void SetDynamicNotificationsEnabled(bool areEnabled);

    // Nothing calls this at present.

    /// For a platform that asks the player itself. There is none at present.
    void OnRequestUserNotificationsAuthorizationWithResult(bool granted);

private:
    /// Asks the player to allow notifications, after enough trucks to know what waiting is. Whoever closes the game
    /// without an answer is asked again after another truck.
    void TryAskNotifications();

    GameSettingsState* _state = nullptr;
    std::optional<UnpackedNotification> _lastClickedNotification;
};

}  // namespace game
