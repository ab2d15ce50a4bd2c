#include "game/farm/orbs/UIOrbExpansion.h"

#include "engine/motion/clips/Animator.h"
#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(UIOrbExpansion)

void UIOrbExpansion::PlayUnlockEffect() {
    constexpr float Seconds = 3;
    _lockVisibility = true;
    GetNode()->GetBelow<Animator>(Search::All)->Play("OrbExpansion_unlock");
    GetNode()->DestroyAfter(Seconds);
}

}  // namespace game
