#pragma once

#include <functional>
#include <vector>

#include "engine/input/Collider.h"
#include "engine/ui/Graphic.h"

namespace engine {

using GraphicVisitor = std::function<void(Graphic& graphic, const PaintState& state)>;

/// Hands over each graphic that shows, from back to front. What is transparent, clipped away or off the screen is
/// skipped with everything below it.
void VisitGraphics(const GraphicVisitor& visit);
/// Hands over what shows on one of `Canvas::BackToFront`, without the canvases within it that have their own turn.
void VisitGraphics(const Canvas& canvas, const GraphicVisitor& visit);

/// The interface's share of `Pick`: the graphics under a pixel, from front to back.
std::vector<Hit> PickInterface(Vec2 pixel);

}  // namespace engine
