#include "game/farm/orbs/UIOrbCommunalFakeReady.h"

#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(UIOrbCommunalFakeReady)

}  // namespace game
