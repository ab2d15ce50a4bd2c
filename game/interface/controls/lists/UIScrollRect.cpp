#include "game/interface/controls/lists/UIScrollRect.h"

#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(UIScrollRect)

}  // namespace game
