#pragma once

#include <array>
#include <cstdint>
#include <limits>
#include <span>
#include <vector>

#include "engine/core/Math.h"

namespace engine {

/// A square picture as an eye sees it that is very far away. Its pixels are counted from the top left, and z is the
/// depth in pixels.
class DistantView {
public:
    /// Shows all the points, and leaves `margin`, a share of the side, free around them.
    DistantView(Vec3 toEye, int side, std::span<const Vec3> points, float margin);
    /// Shows a square of this width around a point.
    DistantView(Vec3 toEye, int side, Vec3 middle, float width);

    int Side() const { return _side; }
    float PixelsPerUnit() const { return _pixelsPerUnit; }
    /// The direction to the eye, of length 1.
    Vec3 ToEye() const { return -_axes[2]; }
    Vec3 ToPixels(Vec3 point) const { return point * _axes * _pixelsPerUnit + _shift; }
    Vec3 FromPixels(Vec3 pixel) const { return _axes * ((pixel - _shift) / _pixelsPerUnit); }
    /// The point of the ground that shows at a pixel.
    Vec3 GroundAt(Vec2 pixel) const;

private:
    DistantView(Vec3 toEye, int side) : _side(side), _axes(AxesOf(toEye)) {}
    static glm::mat3 AxesOf(Vec3 toEye);
    void Show(Vec2 low, Vec2 high, float margin);

    int _side;
    glm::mat3 _axes;  // right, down and away
    float _pixelsPerUnit = 1;
    Vec3 _shift{0};
};

/// Some rows of a picture, with the depth of the nearest facet at each pixel's middle.
class DepthMap {
public:
    static constexpr float Nothing = std::numeric_limits<float>::infinity();
    static constexpr uint32_t NoFacet = UINT32_MAX;

    enum class Keeps { Depths, DepthsAndFacets };
    DepthMap(int width, int height, Keeps keeps);

    /// Forgets everything, and has `top` as its uppermost row from now on.
    void Clear(int top);
    /// Draws a facet, whose corners are given in pixels. `facet` may be any number but `NoFacet`.
    void Draw(const std::array<Vec3, 3>& corners, uint32_t facet);

    /// The depth at a pixel, which must lie within these rows.
    float DepthAt(int x, int y) const { return _depths[IndexOf(x, y)]; }
    uint32_t FacetAt(int x, int y) const { return _facets[IndexOf(x, y)]; }

private:
    /// How many pixels are drawn together, in the processor's wide registers.
    static constexpr int Lanes = 4;
    template <bool KeepsFacets>
    void Fill(const std::array<Vec3, 3>& corners, uint32_t facet);
    size_t IndexOf(int x, int y) const { return static_cast<size_t>(y - _top) * _stride + x; }

    int _width, _height, _stride;
    int _top = 0;
    std::vector<float> _depths;
    std::vector<uint32_t> _facets;
};

}  // namespace engine
