// Spare: no template of the game uses this.
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Node.h"
#include "game/Game.h"

namespace game {
namespace {

/// Lets a puddle dry up after two seconds.
class FarmDestroyPuddle : public Component {
    void Started() override { GetNode()->DestroyAfter(2); }

    BOOST_DESCRIBE_CLASS(FarmDestroyPuddle, (Component), (), (), ())
};

}  // namespace

COMPONENT(FarmDestroyPuddle)

}  // namespace game
