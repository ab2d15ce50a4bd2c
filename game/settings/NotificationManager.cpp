#include "game/settings/NotificationManager.h"

#include "game/core/EventAggregator.h"
#include "game/core/NotYet.h"
#include "game/player/PlayerState.h"

namespace game {

void NotificationManager::Initialize(PlayerState& state) {
    _state = &state.GameSettingsState;
}

void NotificationManager::RegisterMessages() {
    if (_state && _state->NotificationsEnabled)
        NotYet("reports: plan the notifications");
}

void NotificationManager::ClearMessages() {
    NotYet("reports: take back the planned notifications");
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
