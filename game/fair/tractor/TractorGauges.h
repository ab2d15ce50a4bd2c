#pragma once

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Text;
}
namespace game {
class UIProgressBar;
}

namespace game::tractor {

class TractorRun;

/// What the hay ride counts: the hearts, and the time as a tank of fuel.
class TractorGauges : public Component {
public:
    void Watch(TractorRun& run);

private:
    void ShowHearts(int hearts);
    void ShowTime(int secondsLeft, int totalDuration);

    Ref<Text> _heartsText, _timeText;
    Ref<UIProgressBar> _fuel;
    int _warningTime = 5;

    BOOST_DESCRIBE_CLASS(TractorGauges, (Component), (), (), (_heartsText, _timeText, _fuel, _warningTime))
};

}  // namespace game::tractor
