#pragma once

#include <string>

#include "game/core/BaseManager.h"

namespace game {

struct GameSettingsState;

/// Tells a player who is away what has happened on the farm, as far as they want to be told.
class NotificationManager : public BaseManager<NotificationManager> {
public:
    void Initialize(PlayerState& state) override;

    /// As the game loses the focus, and as it gets it back.
    void RegisterMessages();
    void ClearMessages();

    bool GetNotificationsStatus() const;
    /// `source` says for analytics where the player has chosen it.
    void SetNotificationsEnabled(bool areEnabled, const std::string& source);
    /// Those about everyday work, besides the important ones.
    bool GetDynamicNotificationsStatus() const;
    void SetDynamicNotificationsEnabled(bool areEnabled);

private:
    GameSettingsState* _state = nullptr;
};

}  // namespace game
