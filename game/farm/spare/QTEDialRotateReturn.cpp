// Spare: no template of the game uses this.
#include "engine/input/Input.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Node.h"
#include "game/Game.h"

namespace game {
namespace {

/// Lets a dial swing back to where it began. A press anywhere takes it there at once.
class QTEDialRotateReturn : public Component {
public:
    /// The share of the way that it covers in a second, at first.
    float ReturnSpeed = 0;

private:
    void Started() override { _rotationStart = GetNode()->Rotation(); }
    void Update(float deltaTime) override {
        const float share = Input::WentDown() ? 1 : std::min(deltaTime * ReturnSpeed, 1.0f);
        GetNode()->SetRotation(Blend(GetNode()->Rotation(), _rotationStart, share));
    }

    Quat _rotationStart;

    BOOST_DESCRIBE_CLASS(QTEDialRotateReturn, (Component), (ReturnSpeed), (), ())
};

}  // namespace

COMPONENT(QTEDialRotateReturn)

}  // namespace game
