// Spare: no template of the game uses this.
#include "engine/draw/visuals/Visual.h"
#include "engine/scene/ComponentClass.h"
#include "game/Game.h"

namespace game {
namespace {

/// Switches on the clouds on its node, which their template leaves off.
class CloudsController : public Component {
    void Created() override {
        if (Visual* clouds = GetNode()->Get<Visual>())
            clouds->SetOn(true);
    }

    BOOST_DESCRIBE_CLASS(CloudsController, (Component), (), (), ())
};

}  // namespace

COMPONENT(CloudsController)

}  // namespace game
