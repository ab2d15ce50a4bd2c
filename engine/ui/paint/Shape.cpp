/*
 * Passes its area and itself to the painter, being its own `ShapeStyle`.
 */
#include "engine/ui/paint/Shape.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Painter.h"

namespace engine {

COMPONENT(Shape)

void Shape::Paint(Painter& painter, const PaintState& state) {
    painter.DrawShape(state.Area, *this);
}

}  // namespace engine
