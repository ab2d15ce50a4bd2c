#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/scene/ComponentClass.h"
#include "game/Game.h"

namespace game {

/// Keeps the screen awake while somebody plays, and leaves it to the system's own setting a while after the last touch.
class SleepModeController : public Component {
    static constexpr float Timeout = 40;

    void Created() override { Device::KeepScreenAwake(true); }

    void Update(float deltaTime) override {
        _currentTime = Input::Touches().empty() ? _currentTime - deltaTime : Timeout;
        Device::KeepScreenAwake(_currentTime > 0);
    }

    float _currentTime = Timeout;

    BOOST_DESCRIBE_CLASS(SleepModeController, (Component), (), (), ())
};
COMPONENT(SleepModeController)

}  // namespace game
