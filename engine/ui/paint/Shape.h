#pragma once

#include "engine/ui/Graphic.h"
#include "engine/ui/paint/ShapeStyle.h"

namespace engine {

/// One rounded rectangle, white unless told otherwise. What comes up twice is better a look of a `Panel`.
///
///     <Shape size="300 80" radius="28" fill="#FFFFFF #FFF6E2" edge="4 #E3BC84" shadow="4 8 0.2 #2C1604"/>
class Shape : public Graphic, public ShapeStyle {
public:
    void Paint(Painter& painter, const PaintState& state) override;

    BOOST_DESCRIBE_CLASS(Shape, (Graphic, ShapeStyle), (), (), ())
};

}  // namespace engine
