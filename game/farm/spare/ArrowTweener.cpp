// Spare: no template of the game uses this.
#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Node.h"
#include "game/Game.h"

namespace game {
namespace {

/// An arrow over a place: it wobbles into view, and then bobs down to it and up again.
class ArrowTweener : public Component {
    void Enabled() override {
        constexpr float WobbleSeconds = 1.5f, WobbleStrength = 0.2f, RestingScale = 0.6f;
        GetNode()->SetLocalPosition(Axis::Up);
        ShakeScale(WhileActive(), GetNode(), Vec3(WobbleStrength), WobbleSeconds, 1, 1).OnComplete([this] {
            GetNode()->SetLocalScale(Vec3(RestingScale));
            TweenLocalPosition(WhileActive(), GetNode(), Coordinate::Y, 0, 1).Yoyo();
        });
    }

    BOOST_DESCRIBE_CLASS(ArrowTweener, (Component), (), (), ())
};

}  // namespace

COMPONENT(ArrowTweener)

}  // namespace game
