#pragma once

#include "engine/core/Event.h"
#include "game/Game.h"

namespace game {

/// What any feature may ask of the heads-up display, which listens: `UIManager::instance->OnHideHud.Raise()`. In a
/// scene without one, nothing happens.
struct HudRequests {
    /// The display is to appear for the first time.
    Event<> OnShowHud;
    /// The whole display is to give way, until it is asked back.
    Event<> OnHideHud;
    /// The whole display is to show again at once, whatever is still closing.
    Event<> OnUnhideHud;
    /// The display is to come back as far as open overlays, activities and the building mode let it. An open overlay
    /// that changes what it hides raises this too.
    Event<> OnBringHudBack;
    /// A feature that has a button on the display has just opened.
    Event<> OnHudButtonsChanged;
    /// The display's buttons are to answer clicks, or not to.
    Event<bool> OnSwitchHudButtons;
    /// The counters are to be drawn before the dimming behind a popup, or behind it again.
    Event<bool> OnPutCountersInFront;
};

}  // namespace game
