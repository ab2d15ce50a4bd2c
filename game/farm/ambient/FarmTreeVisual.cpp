#include "game/farm/ambient/FarmTreeVisual.h"

#include "engine/motion/clips/ClipPlayer.h"
#include "engine/scene/ComponentClass.h"
#include "game/farm/ambient/Creatures.h"
#include "game/farm/views/Touches.h"

namespace game {

COMPONENT(FarmTreeVisual)

void FarmTreeVisual::OnPointerClick(const PointerEvent& /*event*/) {
    if (!TapIsFor(*GetNode()))
        return;
    if (_animator)
        _animator->Play();
    if (Birds)
        Birds->Appear();
}

}  // namespace game
