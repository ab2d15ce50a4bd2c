#pragma once

#include <string_view>

#include "engine/ui/Graphic.h"
#include "game/Game.h"

/// Controls work with an `Image` and a `Panel` alike. A sprite is a picture's path for the one, a look's name for the
/// other.
namespace game {

/// Does nothing for no graphic, and for one of another kind.
void ShowSprite(Graphic* graphic, std::string_view sprite);

float FillAmountOf(const Graphic& graphic);
/// Kept within 0 and 1.
void SetFillAmount(Graphic& graphic, float amount);

/// Switches the node of an optional slot.
void SetShown(const Component* component, bool isShown);

}  // namespace game
