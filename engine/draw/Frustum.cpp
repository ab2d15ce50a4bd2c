/*
 * Tests boxes against the six planes of a camera's view, each box taken as a centre and half its
 * size.
 */
#include "engine/draw/Frustum.h"

#include <algorithm>

namespace engine {

Frustum::Frustum(const Mat4& worldToClip) {
    // The planes are sums of rows, and GLM keeps columns: w + x >= 0 is row 3 plus row 0.
    const Mat4 rows = glm::transpose(worldToClip);
    for (int axis = 0; axis < 3; ++axis) {
        _planes[2 * axis] = rows[3] + rows[axis];
        _planes[2 * axis + 1] = rows[3] - rows[axis];
    }
}

bool Frustum::Touches(const Bounds& box) const {
    const Vec3 center = box.Center(), half = box.Size() / 2.0f;
    // The corner farthest along each plane's normal decides.
    return std::ranges::all_of(_planes, [&](Vec4 plane) {
        return glm::dot(Vec3(plane), center) + glm::dot(glm::abs(Vec3(plane)), half) + plane.w >= 0;
    });
}

Bounds Transformed(const Bounds& box, const Mat4& matrix) {
    const Vec3 center(matrix * Vec4(box.Center(), 1));
    Vec3 half(0);
    // Each side adds its absolute reach: a 2 by 2 square turned by 45 degrees reaches 1.41 from
    // its centre.
    for (int axis = 0; axis < 3; ++axis)
        half += glm::abs(Vec3(matrix[axis])) * box.Size()[axis] / 2.0f;
    return {center - half, center + half};
}

}  // namespace engine
