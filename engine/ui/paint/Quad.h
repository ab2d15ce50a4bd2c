#pragma once

#include <array>
#include <optional>
#include <span>
#include <vector>

#include "engine/draw/textures/Texture.h"
#include "engine/ui/Geometry.h"

namespace engine {

/// One corner of a quad. What its values mean depends on the `QuadBatches::Kind`. Colours are premultiplied.
struct QuadVertex {
    Vec2 Position;  ///< in pixels
    Vec2 Point;
    Pixel Main;  ///< without a texture, it may differ between bottom and top
    Pixel Second;
    Vec4 Numbers;
};

/// The corners at the bottom left, bottom right, top right and top left.
using Quad = std::array<QuadVertex, 4>;

/// How many square pixels a hidden part of a quad must have to be left out: a smaller one is drawn sooner than the
/// triangles that would spare it.
constexpr float SmallestSparedArea = 64 * 64;

/// `vertex` at the four corners of `area`, with those of `points`.
Quad QuadOf(const Affine& toPixels, const Rect& area, const Rect& points, const QuadVertex& vertex);
Rect BoundsOf(std::span<const Quad> quads);
/// The pixels of a quad that is neither turned nor too small to spare anything.
std::optional<Rect> LargeUprightArea(const Quad& quad);
/// Adds the quad, without the large parts of it that lie under `covers`.
void AddUncovered(const Quad& quad, std::span<const Rect> covers, std::vector<Quad>& quads);

inline float AreaOf(const Rect& rect) {
    return std::max(rect.Size().x, 0.0f) * std::max(rect.Size().y, 0.0f);
}

/// Calls `visit` with up to four rectangles that together are `whole` without `hole`.
template <class Visit>
void ForEachPartAround(const Rect& whole, Rect hole, Visit visit) {
    hole = Intersection(whole, hole);
    if (AreaOf(hole) == 0)
        return visit(whole);
    for (const Rect& part : {Rect{whole.Min, {whole.Max.x, hole.Min.y}}, Rect{{whole.Min.x, hole.Max.y}, whole.Max},
                             Rect{{whole.Min.x, hole.Min.y}, {hole.Min.x, hole.Max.y}},
                             Rect{{hole.Max.x, hole.Min.y}, {whole.Max.x, hole.Max.y}}}) {
        if (AreaOf(part) > 0)
            visit(part);
    }
}

}  // namespace engine
