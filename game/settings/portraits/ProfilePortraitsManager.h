#pragma once

#include <string>
#include <string_view>

#include "game/core/BaseManager.h"
#include "game/player/state/ProfileStates.h"

namespace game {

/// The player's own portrait: which ones they have earned, which one they have chosen, and the colour behind each.
class ProfilePortraitsManager : public BaseManager<ProfilePortraitsManager> {
public:
    void Initialize(PlayerState& state) override;
    void PostInitialize() override;

    /// Whether the heads-up display shows the portrait.
    bool IsPortraitEnabled() const { return _state->IsPortraitEnabled; }
    void SetPortraitEnabled(bool isEnabled);

    /// The portrait that the player has chosen; the default one if there is none, or the game no longer has it.
    const std::string& ActivePortraitId();
    void SetActivePortraitId(const std::string& id);

    bool PortraitAvailable(std::string_view id) const;
    /// The portrait is earned, and the player hasn't looked at it yet.
    bool CheckIfPortraitNewUnlocked(const std::string& id) const;
    bool HasNewPortraits() const { return !_state->NewUnlockedPortraits.empty(); }
    void RemovePortraitFromNewUnlockedList(const std::string& id);

    BackgroundColor GetBackgroundColor(const std::string& id) const;
    void SetNewBackgroundColor(const std::string& id, BackgroundColor color);

private:
    void UpdatePortraitUnlocks();
    /// Makes those available whose condition has come true, and gives their ids.
    std::vector<std::string> UnlockEarned();

    ProfilePortraitState* _state = nullptr;
};

}  // namespace game
