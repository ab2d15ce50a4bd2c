#include "engine/draw/textures/models/SoftLight.h"

#include <algorithm>
#include <numbers>

namespace engine {
namespace {

// More of these make the shadows smoother, and the pictures slower.
constexpr int LampSide = 256;
constexpr int SunCount = 6, SkyCount = 24;

/// `count` directions, spread evenly over a ball from its top down to `lowest`.
std::vector<Vec3> Directions(int count, float lowest) {
    std::vector<Vec3> directions;
    for (int index = 0; index < count; ++index) {
        const float height = glm::mix(1.0f, lowest, (index + 0.5f) / count);
        const float angle = index * std::numbers::pi_v<float> * (3 - std::sqrt(5.0f));
        const float width = std::sqrt(1 - height * height);
        directions.push_back({width * std::cos(angle), height, width * std::sin(angle)});
    }
    return directions;
}

}  // namespace

SoftLight::Lamp::Lamp(const Facets& facets, const std::vector<bool>& castShadows, Vec3 toLamp)
    : View(toLamp, LampSide, facets.Points, 0.01f), Depths(LampSide, LampSide, DepthMap::Keeps::Depths) {
    std::vector<Vec3> pixels(facets.Points.size());
    std::ranges::transform(facets.Points, pixels.begin(), [&](const Vec3& point) { return View.ToPixels(point); });
    for (size_t index = 0; index < facets.List.size(); ++index) {
        const Facets::Facet& facet = facets.List[index];
        if (castShadows[index] && glm::dot(facet.Normal, View.ToEye()) > Facets::EdgeOn)
            Depths.Draw({pixels[facet.Corners[0]], pixels[facet.Corners[1]], pixels[facet.Corners[2]]}, 0);
    }
}

bool SoftLight::Lamp::Sees(Vec3 point, Vec3 normal) const {
    // The point is taken a little in front of its facet, which would otherwise hide it by the coarseness of the pixels.
    const Vec3 at = View.ToPixels(point + normal * (4.5f / View.PixelsPerUnit()));
    const bool isInView = at.x >= 0 && at.y >= 0 && at.x < LampSide && at.y < LampSide;
    return !isInView || at.z <= Depths.DepthAt(static_cast<int>(at.x), static_cast<int>(at.y)) + 1;
}

SoftLight::SoftLight(const Facets& facets, const Daylight& day, bool isOnGround)
    : _day(day), _isOnGround(isOnGround), _toSun(glm::normalize(day.From)) {
    // On the ground everything casts a shadow: what moves has a soft spot below it on the farm only.
    std::vector<bool> castShadows;
    for (const Facets::Facet& facet : facets.List)
        castShadows.push_back(facet.CastsShadow || isOnGround);
    // A list that grows would copy the maps in it.
    _suns.reserve(SunCount);
    _sky.reserve(SkyCount);
    for (const Vec3& step : Directions(SunCount, -1))
        _suns.emplace_back(facets, castShadows, _toSun + step * 0.07f);
    for (const Vec3& direction : Directions(SkyCount, isOnGround ? 0.05f : -0.6f))
        _sky.emplace_back(facets, castShadows, direction);
}

float SoftLight::SunAt(Vec3 point, Vec3 normal) const {
    const auto seen = std::ranges::count_if(_suns, [&](const Lamp& sun) { return sun.Sees(point, normal); });
    return static_cast<float>(seen) / SunCount;
}

float SoftLight::SkyAt(Vec3 point, Vec3 normal) const {
    float seen = 0, all = 0;
    for (const Lamp& part : _sky) {
        const float share = glm::dot(normal, part.View.ToEye());
        if (share <= 0)
            continue;
        all += share;
        seen += part.Sees(point, normal) ? share : 0;
    }
    return all > 0 ? seen / all : 1;
}

bool SoftLight::Suits(const Sample& sample, Vec3 point, Vec3 normal) const {
    const Vec3 way = point - sample.Point;
    const float near = 0.5f / _suns.front().View.PixelsPerUnit();
    return glm::dot(way, way) < near * near && glm::dot(normal, sample.Normal) > 0.97f;
}

Vec3 SoftLight::On(Vec3 paint, Vec3 point, Vec3 normal, const Sample& sample) const {
    const float sky = glm::mix(0.5f, 1.0f, sample.Sky);
    const Vec3 around = glm::mix(_day.Ground, _day.Sky, normal.y * 0.5f + 0.5f);
    // What lies in a nook gets its light from its own neighbours, which is warm.
    const Vec3 light = around * glm::mix(Vec3(0.62f, 0.5f, 0.5f), Vec3(1), (sky - 0.5f) * 2.0f) +
                       _day.Sun * std::max(glm::dot(normal, _toSun), 0.0f) * sample.Sun;
    const float atFoot =
        _isOnGround ? std::max(1 - point.y / _day.FootHeight, 0.0f) * (1 - std::max(normal.y, 0.0f)) : 0;
    return paint * light * (1 - _day.FootShade * atFoot);
}

}  // namespace engine
