// Not used by the game yet.

#pragma once

#include <string>

#include "engine/core/Event.h"
#include "game/Game.h"

namespace game {

/// Describes a choice between two pictures, and who hears of its outcome.
struct SelectDialogData {
    std::string Name;
    std::string LeftIcon, RightIcon;
    Event<> OnLeftSelected, OnRightSelected, OnDialogClosed, OnTimeEvent;
    /// Two delays in seconds.
    float TimedEventDelay = 0, TimeSelectionDelay = 0;
};

}  // namespace game
