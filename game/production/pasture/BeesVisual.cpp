/*
 * Starts and stops a group of bees together, each from a random point of the loop.
 */
#include "game/production/pasture/BeesVisual.h"

#include "engine/core/Random.h"
#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(BeesVisual)

void BeesVisual::Show(std::string_view loop) {
    for (ClipPlayer* bee : Bees) {
        // A bee already in this loop flies on, so repeated status updates don't make it jump.
        if (bee->GetNode()->IsActive() && bee->CurrentClip() == loop)
            continue;
        bee->GetNode()->SetActive(true);
        bee->Play(loop);
        bee->Seek(Random::Shared().Range(0.0f, bee->Length()));
    }
}

void BeesVisual::Hide() {
    for (ClipPlayer* bee : Bees)
        bee->GetNode()->SetActive(false);
}

}  // namespace game
