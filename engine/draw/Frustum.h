#pragma once

#include <array>

#include "engine/core/Math.h"

namespace engine {

/// The part of the world that a camera sees.
class Frustum {
public:
    explicit Frustum(const Mat4& worldToClip);

    /// Whether the camera may see some of a box. It is also true for some boxes just outside a corner.
    bool Touches(const Bounds& box) const;

private:
    std::array<Vec4, 6> _planes;
};

/// The box along the axes around a box that was moved, turned and scaled.
Bounds Transformed(const Bounds& box, const Mat4& matrix);

}  // namespace engine
