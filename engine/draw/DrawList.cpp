/*
 * Lays one painted spot on a parallelogram as a shadow, with the least order there is, so that
 * see-through things of greater order come over it.
 */
#include "engine/draw/DrawList.h"

#include <climits>

namespace engine {

void DrawList::AddSpotShadow(Vec3 middle, Vec3 across, Vec3 deep, float opacity) {
    Quads.push_back({&SoftSpot(), middle - (across + deep) / 2.0f, across, deep,
                     Finish{SpotShadowColor.WithAlpha(SpotShadowColor.A * opacity)}, Turn{INT_MIN}, Vec2(GroundLead)});
}

const Asset<Texture>& SoftSpot() {
    constexpr int Side = 48;
    static const Asset<Texture> spot = Texture::Paint("soft spot", Side, Side, [](Vec2 pixel) {
        // Opaque within 0.3 of the radius and clear from 0.98, so the square's edge never shows.
        return Color{}.WithAlpha(1 - glm::smoothstep(0.3f, 0.98f, glm::length(pixel / (Side / 2.0f) - 1.0f)));
    });
    return spot;
}

}  // namespace engine
