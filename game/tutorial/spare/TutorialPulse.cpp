#include "game/tutorial/spare/TutorialPulse.h"

#include "engine/draw/visuals/Visual.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/paint/Image.h"

namespace game {

COMPONENT(TutorialBlinkObject)
COMPONENT(TutorialBlinkObjectColor)

void AbstractTutorialPulse::Pulse(int count, float interval, bool stopOnVisible) {
    ShowState(true);
    std::erase_if(_pulses, [](const RunningRoutine& pulse) { return !pulse.IsRunning(); });
    _pulses.push_back(StartRoutine(this, Switch(count, interval, stopOnVisible)));
}

void AbstractTutorialPulse::StopPulse(bool isVisible) {
    for (RunningRoutine& pulse : std::exchange(_pulses, {}))
        pulse.Stop();
    ShowState(isVisible);
}

Routine AbstractTutorialPulse::Switch(int count, float interval, bool stopOnVisible) {
    for (int done = 0; done < count; ++done) {
        co_await Seconds(interval);
        ShowState(done % 2 == 0);
    }
    ShowState(stopOnVisible);
}

void TutorialBlinkObject::ShowState(bool isEnabled) {
    if (_renderer)
        _renderer->SetOn(isEnabled);
    if (_image)
        _image->SetOn(isEnabled);
    if (_canvasGroup)
        _canvasGroup->Opacity = isEnabled ? 1 : 0;
}

void TutorialBlinkObjectColor::ShowState(bool isEnabled) {
    _renderer->Tint = Color::FromHex(isEnabled ? 0xFFEB04 : 0xFFFFFF);
}

}  // namespace game
