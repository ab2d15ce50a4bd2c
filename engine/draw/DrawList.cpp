#include "engine/draw/DrawList.h"

namespace engine {

const Asset<Texture>& SoftSpot() {
    constexpr int Side = 48;
    static const Asset<Texture> spot = Texture::Paint("soft spot", Side, Side, [](Vec2 pixel) {
        return Color{}.WithAlpha(1 - glm::smoothstep(0.3f, 0.98f, glm::length(pixel / (Side / 2.0f) - 1.0f)));
    });
    return spot;
}

}  // namespace engine
