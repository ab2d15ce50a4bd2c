/*
 * Ties the `Preview` type to its model and view classes.
 */
#include "game/farm/edit/PreviewView.h"

#include "game/farm/scene/SceneObjectFactory.h"

namespace game {

SCENE_OBJECT(Preview, PreviewObjectBase, PreviewView)

}  // namespace game
