#include "engine/draw/visuals/Ground.h"
#include "engine/input/Pointer.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Scene.h"
#include "game/core/SoundEngine.h"
#include "game/farm/effects/EffectsManager.h"
#include "game/farm/scene/GroundPoints.h"
#include "game/farm/views/Touches.h"

namespace game {

/// Takes the taps on open ground. They call the object that is being carried, or else stir the grass or the water.
class TilemapRenderer : public Component, public ClickHandler {
    void OnPointerClick(const PointerEvent& /*event*/) override {
        if (!TouchCounts(*GetNode()) || BringCarriedToTouch())
            return;
        const Vec3 point = GetTouchPosition();
        if (point.x >= tapEffectMaxXLimit)
            return;
        const bool isWater =
            std::ranges::any_of(FindAllAnywhere<Water>(), [point](const Water* water) { return water->Covers(point); });
        if (isWater)
            SoundEngine::PlaySound("puddle_drop");
        using enum ParticleEffectType;
        EffectsManager::instance->CreateEffect(isWater ? WaterTap : EmptyPlaceTap, {.Position = point});
    }

    float tapEffectMaxXLimit = 270;

    BOOST_DESCRIBE_CLASS(TilemapRenderer, (Component), (), (), (tapEffectMaxXLimit))
};

COMPONENT(TilemapRenderer)

}  // namespace game
