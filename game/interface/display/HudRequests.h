#pragma once

#include "engine/core/Event.h"
#include "game/Game.h"

namespace game {

/// What any feature may ask of the heads-up display, which listens: `UIManager::instance->OnHideHud.Raise()`. In a
/// scene without one, nothing happens.
struct HudRequests {
    /// It is to appear, for the first time.
    Event<> OnShowHud;
    /// All of it is to give way, until it is asked back.
    Event<> OnHideHud;
    /// All of it shows again at once, whatever is still closing.
    Event<> OnUnhideHud;
    /// It comes back as far as what is open, playing or being edited lets it; also for an overlay that has changed what
    /// it hides while it is open.
    Event<> OnBringHudBack;
    /// A feature has just opened, and has a button there.
    Event<> OnHudButtonsChanged;
    /// Whether its buttons answer clicks.
    Event<bool> OnSwitchHudButtons;
    /// Whether the counters are drawn before the dimming behind a popup.
    Event<bool> OnPutCountersInFront;
};

}  // namespace game
