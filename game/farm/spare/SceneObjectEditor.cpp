// Spare: no template of the game uses this.
#include "engine/scene/Component.h"
#include "engine/scene/ComponentClass.h"
#include "game/Game.h"

namespace game {
namespace {

/// A mark that an object's template may carry for its authors. The game ignores it.
class SceneObjectEditor : public Component {
    BOOST_DESCRIBE_CLASS(SceneObjectEditor, (Component), (), (), ())
};

}  // namespace

COMPONENT(SceneObjectEditor)

}  // namespace game
