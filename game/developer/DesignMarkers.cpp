#include "engine/scene/ComponentClass.h"
#include "game/Game.h"

// Marks that designers leave on nodes. They do nothing in the game, but a template that carries them must load.
namespace game {

class AutoNameChild : public Component {
    BOOST_DESCRIBE_CLASS(AutoNameChild, (Component), (), (), ())
};
COMPONENT(AutoNameChild)

class DebugTransform : public Component {
    BOOST_DESCRIBE_CLASS(DebugTransform, (Component), (), (), ())
};
COMPONENT(DebugTransform)

}  // namespace game
