/*
 * Makes `EggFabricAnimator` known as a component; its behaviour lies in its header.
 */
#include "game/production/factory/EggFabricAnimator.h"

#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(EggFabricAnimator)

}  // namespace game
