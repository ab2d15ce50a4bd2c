#include "game/farm/visuals/SmallEffects.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Graphic.h"

namespace game {

COMPONENT(UIBlink)
COMPONENT(CloudsController)
COMPONENT(SalesTruckEvents)

void UIBlink::SetBlink(float rate) {
    if (Graphic* picture = GetNode()->Get<Graphic>())
        picture->Blink = rate;
}

void CloudsController::Created() {
    if (Visual* clouds = GetNode()->Get<Visual>())
        clouds->SetOn(true);
}

}  // namespace game
