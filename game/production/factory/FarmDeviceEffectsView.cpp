#include "game/production/factory/FarmDeviceEffectsView.h"

#include "engine/draw/visuals/Particles.h"
#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(FarmDeviceEffect)
COMPONENT(FarmDeviceEffectsView)

void FarmDeviceEffect::Play() {
    if (auto* particles = GetNode()->Get<Particles>())
        particles->Play();
    else
        GetNode()->SetActive(true);
}

void FarmDeviceEffect::Stop() {
    if (auto* particles = GetNode()->Get<Particles>())
        particles->Stop();
    else
        GetNode()->SetActive(false);
}

void FarmDeviceEffectsView::SetEffectsState(bool state) {
    for (FarmDeviceEffect* effect : GetNode()->GetAllBelow<FarmDeviceEffect>(Search::All))
        state ? effect->Play() : effect->Stop();
}

}  // namespace game
