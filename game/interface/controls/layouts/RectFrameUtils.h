#pragma once

#include "engine/ui/RectFrame.h"
#include "game/Game.h"

namespace game {

/// Puts one edge at a distance inside its anchor. The other three stay where they are.
void SetLeft(RectFrame& frame, float left);
void SetRight(RectFrame& frame, float right);
void SetTop(RectFrame& frame, float top);

// Only tests call this at present.

/// Moves the rectangle to where it would be with another pivot, but keeps its own.
void SetPositionByPivot(RectFrame& frame, Vec2 pivot);

// Nothing calls this at present.

void SetBottom(RectFrame& frame, float bottom);

}  // namespace game
