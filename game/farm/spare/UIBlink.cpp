/*
 * Hands the blink rate to the graphic on the node; a node without one is left alone.
 */
#include "game/farm/spare/UIBlink.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Graphic.h"

namespace game {

COMPONENT(UIBlink)

void UIBlink::SetBlink(float rate) {
    if (Graphic* picture = GetNode()->Get<Graphic>())
        picture->Blink = rate;
}

}  // namespace game
