#include "engine/draw/textures/models/DepthMap.h"

#include <algorithm>

namespace engine {

glm::mat3 DistantView::AxesOf(Vec3 toEye) {
    toEye = glm::normalize(toEye);
    const Vec3 up = std::abs(toEye.y) > 0.99f ? Vec3(0, 0, 1) : Axis::Up;
    const Vec3 right = glm::normalize(glm::cross(up, -toEye));
    return {right, -glm::cross(-toEye, right), -toEye};
}

DistantView::DistantView(Vec3 toEye, int side, std::span<const Vec3> points, float margin) : DistantView(toEye, side) {
    Vec2 low(std::numeric_limits<float>::max()), high = -low;
    for (const Vec3& point : points) {
        low = glm::min(low, Vec2(point * _axes));
        high = glm::max(high, Vec2(point * _axes));
    }
    Show(low, high, margin);
}

DistantView::DistantView(Vec3 toEye, int side, Vec3 middle, float width) : DistantView(toEye, side) {
    const Vec2 at(middle * _axes);
    Show(at - width / 2, at + width / 2, 0);
}

void DistantView::Show(Vec2 low, Vec2 high, float margin) {
    _pixelsPerUnit = _side * (1 - 2 * margin) / std::max(high.x - low.x, high.y - low.y);
    _shift = Vec3(_side / 2.0f - (low + high) / 2.0f * _pixelsPerUnit, 0);
}

Vec3 DistantView::GroundAt(Vec2 pixel) const {
    const Vec3 point = FromPixels({pixel, 0});
    return point - _axes[2] * (point.y / _axes[2].y);
}

DepthMap::DepthMap(int width, int height, Keeps keeps)
    : _width(width),
      _height(height),
      _stride((width + Lanes - 1) / Lanes * Lanes),
      _depths(static_cast<size_t>(_stride) * height, Nothing),
      _facets(keeps == Keeps::Depths ? 0 : _depths.size(), NoFacet) {}

void DepthMap::Clear(int top) {
    _top = top;
    std::ranges::fill(_depths, Nothing);
    std::ranges::fill(_facets, NoFacet);
}

void DepthMap::Draw(const std::array<Vec3, 3>& corners, uint32_t facet) {
    _facets.empty() ? Fill<false>(corners, facet) : Fill<true>(corners, facet);
}

template <bool KeepsFacets>
void DepthMap::Fill(const std::array<Vec3, 3>& corners, uint32_t facet) {
    const auto& [a, b, c] = corners;
    // Within these bounds are all pixels whose middle may lie inside the triangle.
    const Vec3 least = glm::min(a, glm::min(b, c)), most = glm::max(a, glm::max(b, c));
    const int left = std::max(static_cast<int>(least.x + 0.49f), 0);
    const int right = std::min(static_cast<int>(most.x + 0.51f), _width) - 1;
    const int upper = std::max(static_cast<int>(least.y + 0.49f), _top);
    const int lower = std::min(static_cast<int>(most.y + 0.51f), _top + _height) - 1;
    const float area = (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
    if (left > right || upper > lower || std::abs(area) < 1e-4f)
        return;

    // How near each point is to `a` and to `b`, from 0 to 1, and its depth: all change evenly from pixel to pixel.
    const Vec2 stepOfA = Vec2(b.y - c.y, c.x - b.x) / area, stepOfB = Vec2(c.y - a.y, a.x - c.x) / area;
    const Vec2 stepOfDepth = stepOfA * (a.z - c.z) + stepOfB * (b.z - c.z);
    constexpr float Slack = 1e-4f;
    for (int y = upper; y <= lower; ++y) {
        for (int x = left / Lanes * Lanes; x <= right; x += Lanes) {
            const Vec2 fromC = Vec2(x, y) + 0.5f - Vec2(c);
            const float ofA = glm::dot(stepOfA, fromC), ofB = glm::dot(stepOfB, fromC);
            const float depth = c.z + glm::dot(stepOfDepth, fromC);
            float* const depths = &_depths[IndexOf(x, y)];
            uint32_t* const facets = KeepsFacets ? &_facets[IndexOf(x, y)] : nullptr;
            for (int lane = 0; lane < Lanes; ++lane) {
                const float a = ofA + stepOfA.x * lane, b = ofB + stepOfB.x * lane, d = depth + stepOfDepth.x * lane;
                const bool isNearest = (a >= -Slack) & (b >= -Slack) & (a + b <= 1 + Slack) & (d < depths[lane]);
                depths[lane] = isNearest ? d : depths[lane];
                if constexpr (KeepsFacets)
                    facets[lane] = isNearest ? facet : facets[lane];
            }
        }
    }
}

}  // namespace engine
