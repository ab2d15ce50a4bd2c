/*
 * Small components that each act on a visual of their own node, and do nothing where the node has
 * none.
 */
#include "game/farm/visuals/SmallEffects.h"

#include "engine/draw/visuals/Ground.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Graphic.h"

namespace game {

COMPONENT(UIBlink)
COMPONENT(CloudsController)
COMPONENT(UVScrollBehaviour)
COMPONENT(SalesTruckEvents)

void UIBlink::SetBlink(float rate) {
    if (Graphic* picture = GetNode()->Get<Graphic>())
        picture->Blink = rate;
}

void CloudsController::Created() {
    if (Visual* clouds = GetNode()->Get<Visual>())
        clouds->SetOn(true);
}

void UVScrollBehaviour::LateUpdate(float deltaTime) {
    // Scaling by the frame time keeps the speed independent of the frame rate: at {1, 0}, half a
    // second adds 0.5 along x.
    if (auto* water = GetNode()->Get<Water>())
        water->Drift += uvAnimationRate * deltaTime;
}

}  // namespace game
