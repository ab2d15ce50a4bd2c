#include <numbers>

#include "engine/scene/ComponentClass.h"
#include "engine/time/Clock.h"
#include "game/Game.h"

namespace game {

/// Lets its node float up and down, as what is ready and the pointing hand do: `<Add.Bobbing/>`. It adds to the node's
/// place, so others may move that too.
class Bobbing : public Component {
    void Disabled() override { LiftTo(0); }

    void Update(float /*deltaTime*/) override {
        const double wave = std::sin(Clock::Time() / _seconds * std::numbers::pi);
        LiftTo(_height * static_cast<float>(wave * wave));
    }

    void LiftTo(float lift) {
        GetNode()->SetLocalPosition(GetNode()->LocalPosition() + Axis::Up * (lift - _lift));
        _lift = lift;
    }

    float _height = 10;
    float _seconds = 0.8f;
    float _lift = 0;

    BOOST_DESCRIBE_CLASS(Bobbing, (Component), (), (), (_height, _seconds, _lift))
};

COMPONENT(Bobbing)

}  // namespace game
