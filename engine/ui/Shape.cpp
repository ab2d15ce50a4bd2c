/*
 * Passes the area to paint and the shape itself on to the painter.
 */
#include "engine/ui/Shape.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Painter.h"

namespace engine {

COMPONENT(Shape)

void Shape::Paint(Painter& painter, const PaintState& state) {
    painter.DrawShape(state.Area, *this);
}

}  // namespace engine
