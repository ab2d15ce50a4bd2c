/*
 * Switches the bodies below the node between shaded and unshaded, the second in a staggered
 * sequence with sound and effect. A tap starts that sequence only after UnlockRenovation.
 */
#include "game/farm/spare/FarmMaterialSwitcher.h"

#include "engine/draw/visuals/Body.h"
#include "engine/scene/ComponentClass.h"
#include "engine/time/Clock.h"
#include "game/core/SoundEngine.h"
#include "game/farm/effects/EffectsManager.h"
#include "game/farm/views/Touches.h"

namespace game {

COMPONENT(FarmMaterialSwitcher)

void FarmMaterialSwitcher::OnPointerClick(const PointerEvent& /*event*/) {
    if (_readyToRenovate && TouchCounts(*GetNode()))
        SetDefaultMaterial();
}

void FarmMaterialSwitcher::SetDefaultMaterial() {
    constexpr float SecondsApart = 0.1f;
    // Cleared before the delayed calls run, so another tap cannot start a second sequence.
    _readyToRenovate = false;
    float delay = 0;
    for (Body* body : GetNode()->GetAllBelow<Body>()) {
        DelayedCall(body, delay, [body] {
            SoundEngine::PlaySound("building_repair");
            EffectsManager::instance->CreateEffect(ParticleEffectType::BuildCompleted,
                                                   {.Parent = body->GetNode(), .Scale = Vec3(2)});
        });
        // The delay grows as it is passed on: the first body has its effect at 0 and changes at
        // 0.1 seconds, just when the second body's effect starts.
        DelayedCall(body, delay += SecondsApart, [body] { body->Shaded = false; });
    }
}

void FarmMaterialSwitcher::SetOldMaterial() {
    for (Body* body : GetNode()->GetAllBelow<Body>())
        body->Shaded = true;
}

}  // namespace game
