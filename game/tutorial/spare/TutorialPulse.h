#pragma once

#include <limits>
#include <vector>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class CanvasGroup;
class Image;
class Visual;
}  // namespace engine

namespace game {

// Nothing uses these components yet: a lesson could draw the eye to something with them.

/// Switches something between two looks. A pulse ends with its node, in the look that the node has then.
class AbstractTutorialPulse : public Component {
public:
    void Pulse(int count, float interval, bool stopOnVisible);
    void PulseDefault(bool stopOnVisible) { Pulse(10, DefaultInterval, stopOnVisible); }
    void PulseEndless() { Pulse(std::numeric_limits<int>::max(), DefaultInterval, true); }
    /// Ends all pulses of the component.
    void StopPulse(bool isVisible);

private:
    static constexpr float DefaultInterval = 0.3f;

    virtual void ShowState(bool isEnabled) = 0;
    Routine Switch(int count, float interval, bool stopOnVisible);

    std::vector<RunningRoutine> _pulses;

    BOOST_DESCRIBE_CLASS(AbstractTutorialPulse, (Component), (), (), ())
};

/// Shows and hides a picture or a group in turn.
class TutorialBlinkObject : public AbstractTutorialPulse {
    void ShowState(bool isEnabled) override;

    OptionalRef<Visual> _renderer;
    OptionalRef<Image> _image;
    OptionalRef<CanvasGroup> _canvasGroup;

    BOOST_DESCRIBE_CLASS(TutorialBlinkObject, (AbstractTutorialPulse), (), (), (_renderer, _image, _canvasGroup))
};

/// Colours a body yellow and white in turn.
class TutorialBlinkObjectColor : public AbstractTutorialPulse {
    void ShowState(bool isEnabled) override;

    Ref<Visual> _renderer;

    BOOST_DESCRIBE_CLASS(TutorialBlinkObjectColor, (AbstractTutorialPulse), (), (), (_renderer))
};

}  // namespace game
