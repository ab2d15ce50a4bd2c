/*
 * Holds the `COMPONENT` entry of a tooltip written wholly in its header.
 */
#include "game/people/spare/UIWorkerSkillPopup.h"

#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(UIWorkerSkillPopup)

}  // namespace game
