/*
 * Adds rate times frame time to the water's drift in each late update; a node without water is
 * left alone.
 */
#include "game/farm/visuals/UVScrollBehaviour.h"

#include "engine/draw/visuals/Ground.h"
#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(UVScrollBehaviour)

void UVScrollBehaviour::LateUpdate(float deltaTime) {
    if (auto* water = GetNode()->Get<Water>())
        water->Drift += uvAnimationRate * deltaTime;
}

}  // namespace game
