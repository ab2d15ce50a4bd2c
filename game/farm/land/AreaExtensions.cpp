#include "game/farm/land/AreaExtensions.h"

#include "game/configuration/documents/Expansions.h"

namespace game {

Rect ToRect(const Area& area) {
    return {Vec2(area.X, area.Y), Vec2(area.X + area.Width, area.Y + area.Height)};
}

Rect ToRect(const Bounds& box) {
    return {{box.Min.x, box.Min.z}, {box.Max.x, box.Max.z}};
}

std::array<Vec2, 4> GetCorners(const Area& area) {
    const auto [low, high] = ToRect(area);
    return {low, Vec2(low.x, high.y), high, Vec2(high.x, low.y)};
}

std::array<LineSegment, 4> GetSegments(const Area& area) {
    const auto [first, second, third, last] = GetCorners(area);
    return {{{last, first}, {first, second}, {second, third}, {third, last}}};
}

float PointSegmentDistance(Vec2 point, const LineSegment& segment) {
    const Vec2 along = segment.end - segment.start;
    const float share = along == Vec2(0) ? 0 : glm::dot(point - segment.start, along) / glm::dot(along, along);
    return glm::distance(point, segment.start + std::clamp(share, 0.0f, 1.0f) * along);
}

std::vector<const cfg::Expansion*> GetRequiredExpansions(const cfg::Expansion& expansion) {
    std::vector<const cfg::Expansion*> required;
    for (const cfg::ExpansionList& alternative : expansion.RequiredExpansions)
        required.insert(required.end(), alternative.Expansions.begin(), alternative.Expansions.end());
    return required;
}

}  // namespace game
