#include "game/settings/notifications/NotificationManager.h"

#include "engine/core/Errors.h"
#include "engine/time/WallClock.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Mail.h"
#include "game/core/EventAggregator.h"
#include "game/interface/UIManager.h"
#include "game/orders/trucks/SalesTruckManager.h"
#include "game/player/GameController.h"
#include "game/player/PlayerState.h"
#include "game/settings/notifications/UIWindowDialoguePlayer.h"

namespace game {

void NotificationManager::Initialize(PlayerState& state) {
    _state = &state.GameSettingsState;
    EventAggregator::instance->OnSalesTruckSent.Add(this, [this](int) { TryAskNotifications(); });
}

/// Before this, nobody would hear of the notification that has started the game.
void NotificationManager::PostInitialize() {
    LocalNotificationService* service = LocalNotificationService::Current;
    if (!service)
        return;
    service->Initialize({{std::string(ChannelId), "Default Game Channel", "Generic notifications"}});
    if (const std::optional<LocalNotification> tapped = service->TakeLaunchNotification())
        OnLocalNotificationClick(std::to_string(tapped->Id), tapped->Data);
    ClearMessages();
}

void NotificationManager::RegisterMessages() {
    if (!GameController::Instance->IsGameLoaded || !_state->NotificationsEnabled)
        return;
    ClearMessages();
    // The farm is saved after this, whatever becomes of the plan.
    Guarded("Planning the notifications", [this] { Plan(_state->DynamicNotificationsEnabled); });
}

void NotificationManager::ClearMessages() {
    if (LocalNotificationService::Current)
        LocalNotificationService::Current->RemoveAll();
}

void NotificationManager::SendNotification(LocalNotification notification) {
    notification.Title = DB::NotificationSettings().Title;
    if (notification.Channel.empty())
        notification.Channel = ChannelId;
    if (LocalNotificationService::Current)
        LocalNotificationService::Current->Schedule(std::move(notification));
}

void NotificationManager::SendNotificationWithDelay(int64_t delaySec, std::string message,
                                                    const NotificationPayload& payload) {
    using namespace std::chrono;
    const auto moment = time_point_cast<milliseconds>(WallClock::Now() + seconds(delaySec));
    SendNotificationAtTimeMark(moment.time_since_epoch().count(), std::move(message), payload);
}

void NotificationManager::SendNotificationAtTimeMark(int64_t timeMark, std::string message,
                                                     const NotificationPayload& payload) {
    SendNotification({.Body = std::move(message), .DeliveryTime = timeMark, .Data = payload.Pack()});
}

void NotificationManager::OnLocalNotificationClick(std::string id, std::string_view data) {
    if (const std::optional<NotificationPayload> payload = NotificationPayload::Unpack(data)) {
        _lastClickedNotification = {std::move(id), *payload};
        EventAggregator::instance->HandleNotificationClicked(*_lastClickedNotification);
    }
}

const UnpackedNotification* NotificationManager::GetClickedNotification() const {
    return _lastClickedNotification ? &*_lastClickedNotification : nullptr;
}

void NotificationManager::TryAskNotifications() {
    if (_state->NotificationsAskedFor ||
        SalesTruckManager::instance->TimesSent() < DB::NotificationSettings().StartAfterTruckSent)
        return;
    UIManager::instance->WaitForActivities(this, [this] {
        // Another truck may have left meanwhile, and waited for the same free screen.
        if (!_state->NotificationsAskedFor && UIManager::instance->Initialized())
            UIManager::instance->EnqueueWindow<UIWindowDialoguePlayer>(PrevWindow::MainScreen);
    });
}

void NotificationManager::AnswerQuestion(bool isYes) {
    _state->NotificationsAskedFor = true;
    if (isYes)
        SetNotificationsEnabled(true, "dialogue");
}

void NotificationManager::OnRequestUserNotificationsAuthorizationWithResult(bool granted) {
    if (!granted)
        SetNotificationsEnabled(false, "phoneSettings");
}

bool NotificationManager::GetNotificationsStatus() const {
    return _state->NotificationsEnabled;
}

void NotificationManager::SetNotificationsEnabled(bool areEnabled, const std::string& source) {
    if (std::exchange(_state->NotificationsEnabled, areEnabled) == areEnabled)
        return;
    EventAggregator::instance->HandleNotificationsActivated(areEnabled, source);
    if (!areEnabled)
        ClearMessages();
}

bool NotificationManager::GetDynamicNotificationsStatus() const {
    return _state->DynamicNotificationsEnabled;
}

void NotificationManager::SetDynamicNotificationsEnabled(bool areEnabled) {
    _state->DynamicNotificationsEnabled = areEnabled;
}

}  // namespace game
