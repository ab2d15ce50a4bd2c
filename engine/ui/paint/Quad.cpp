/*
 * Builds quads and cuts away what later opaque ones hide. `AddUncovered` looks for a cover that
 * hides enough, splits the quad around it into parts made by `PartOf`, and treats each part in the
 * same way with the remaining covers.
 */
#include "engine/ui/paint/Quad.h"

#include <algorithm>

namespace engine {
namespace {

Quad PartOf(const Quad& quad, const Rect& whole, const Rect& part) {
    // Shares of the whole: in one from 0 to 200, a part from 50 to 100 runs from 0.25 to 0.5.
    const Vec2 from = (part.Min - whole.Min) / whole.Size(), to = (part.Max - whole.Min) / whole.Size();
    const auto pointAt = [&](Vec2 share) { return glm::mix(quad[0].Point, quad[2].Point, share); };
    const auto colorAt = [&](Vec2 share) {
        // Colours change only with height; the half makes the conversion to whole numbers round.
        return Pixel(glm::mix(Vec4(quad[0].Main), Vec4(quad[2].Main), share.y) + 0.5f);
    };
    Quad result = QuadOf({}, part, {pointAt(from), pointAt(to)}, quad[0]);
    result[0].Main = result[1].Main = colorAt(from);
    result[2].Main = result[3].Main = colorAt(to);
    return result;
}

}  // namespace

Quad QuadOf(const Affine& toPixels, const Rect& area, const Rect& points, const QuadVertex& vertex) {
    Quad quad{vertex, vertex, vertex, vertex};
    quad[0].Position = toPixels(area.Min);
    quad[1].Position = toPixels(Vec2(area.Max.x, area.Min.y));
    quad[2].Position = toPixels(area.Max);
    quad[3].Position = toPixels(Vec2(area.Min.x, area.Max.y));
    quad[0].Point = points.Min;
    quad[1].Point = {points.Max.x, points.Min.y};
    quad[2].Point = points.Max;
    quad[3].Point = {points.Min.x, points.Max.y};
    return quad;
}

Rect BoundsOf(std::span<const Quad> quads) {
    // Inside out, so that the first vertex sets both ends. Without quads it stays so and overlaps
    // nothing.
    Rect bounds{Vec2(INFINITY), Vec2(-INFINITY)};
    for (const Quad& quad : quads) {
        for (const QuadVertex& vertex : quad)
            bounds = Union(bounds, {vertex.Position, vertex.Position});
    }
    return bounds;
}

std::optional<Rect> LargeUprightArea(const Quad& quad) {
    const Rect area{quad[0].Position, quad[2].Position};
    // The second corner gives away a turned quad; a mirrored one fails by its area, which counts
    // as 0.
    const bool isUpright = quad[1].Position == Vec2(area.Max.x, area.Min.y);
    return isUpright && AreaOf(area) >= SmallestSparedArea ? std::optional(area) : std::nullopt;
}

void AddUncovered(const Quad& quad, std::span<const Rect> covers, std::vector<Quad>& quads) {
    const std::optional<Rect> area = LargeUprightArea(quad);
    const auto hidesMuch = [&](const Rect& cover) { return AreaOf(Intersection(*area, cover)) >= SmallestSparedArea; };
    const auto cover = area ? std::ranges::find_if(covers, hidesMuch) : covers.end();
    if (cover == covers.end())
        return quads.push_back(quad);
    // Covers before this one hide too little of the whole, hence of any part, so the parts are
    // tested only against those after it.
    ForEachPartAround(*area, *cover, [&](const Rect& part) {
        AddUncovered(PartOf(quad, *area, part), {cover + 1, covers.end()}, quads);
    });
}

}  // namespace engine
