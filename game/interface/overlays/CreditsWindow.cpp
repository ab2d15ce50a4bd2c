#include "game/interface/overlays/CreditsWindow.h"

#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(CreditsWindow)

}  // namespace game
