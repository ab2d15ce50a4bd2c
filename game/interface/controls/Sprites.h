#pragma once

#include <string_view>

#include "engine/ui/Graphic.h"
#include "game/Game.h"

/// Controls work with an `Image` and a `Panel` alike. A sprite is a picture's path for the one, a look's name for the
/// other.
namespace game {

/// Shows a sprite on an `Image` or a `Panel`. Does nothing for null and for other graphics.
void ShowSprite(Graphic* graphic, std::string_view sprite);

float FillAmountOf(const Graphic& graphic);
/// Fills a part of the graphic. The amount is kept within 0 and 1.
void SetFillAmount(Graphic& graphic, float amount);

/// Switches the component's node. Does nothing for null, so that it can be given an optional slot.
void SetShown(const Component* component, bool isShown);

}  // namespace game
