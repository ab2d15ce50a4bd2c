#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

/// The dotted line around a plot: one mesh, in the `Glaze` of its node. It fades from corner to corner.
class DotsGenerator : public Component {
public:
    /// The size of the plot, which begins at the node.
    void SetSize(Vec2 size) { _size = size; }
    /// Adds to the corners' opacities, which stay within 0 and 1. They come in the order of `GetCorners`.
    void SetCornerAlpha(Vec4 value);
    Vec4 CornerAlpha() const { return _cornerVector; }

private:
    void Build();

    /// The distance from one dot to the next.
    float pointsEdgeDensity = 0.5f;
    float dotRadius = 0.1f;
    Vec2 _size{0};
    Vec4 _cornerVector{0};

    BOOST_DESCRIBE_CLASS(DotsGenerator, (Component), (), (), (pointsEdgeDensity, dotRadius))
};

}  // namespace game
