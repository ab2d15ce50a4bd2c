#include "game/people/window/UIWorkersTab.h"

#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(UIWorkersTab)

}  // namespace game
