#include "engine/scene/ComponentClass.h"
#include "game/Game.h"

// Marks that designers may leave on nodes. No template has any at present; one that does must load all the same.

namespace game {

class AutoNameChild : public Component {
    BOOST_DESCRIBE_CLASS(AutoNameChild, (Component), (), (), ())
};
COMPONENT(AutoNameChild)

class DebugTransform : public Component {
    BOOST_DESCRIBE_CLASS(DebugTransform, (Component), (), (), ())
};
COMPONENT(DebugTransform)

/// A node that is for the designer's eyes only, and removes itself in the game.
class DebugElement : public Component {
    void Created() override { GetNode()->Destroy(); }

    BOOST_DESCRIBE_CLASS(DebugElement, (Component), (), (), ())
};
COMPONENT(DebugElement)

class DebugText : public DebugElement {
    BOOST_DESCRIBE_CLASS(DebugText, (DebugElement), (), (), ())
};
COMPONENT(DebugText)

class DebugTimer : public DebugElement {
    BOOST_DESCRIBE_CLASS(DebugTimer, (DebugElement), (), (), ())
};
COMPONENT(DebugTimer)

}  // namespace game
