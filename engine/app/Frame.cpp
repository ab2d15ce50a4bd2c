#include "engine/app/Frame.h"

#include "engine/core/Background.h"
#include "engine/device/Keyboard.h"
#include "engine/draw/visuals/Visual.h"
#include "engine/input/Input.h"
#include "engine/input/Pointer.h"
#include "engine/motion/Tween.h"
#include "engine/motion/clips/Animated.h"
#include "engine/scene/Component.h"
#include "engine/sound/Sound.h"
#include "engine/time/Clock.h"
#include "engine/time/Routine.h"
#include "engine/ui/layout/Layout.h"
#include "engine/web/Web.h"

namespace engine {

void RunFrame(float seconds) {
    Clock::BeginFrame(seconds);

    // The pointer comes before any update, so that a drag that ends is still a drag when the click is judged.
    Input::BeginFrame();
    SendPointerEvents();
    Keyboard::Update();

    for (const auto deliver : {Web::DeliverAnswers, Background::DeliverAnswers}) {
        if (BeforeAnswers)
            BeforeAnswers();
        deliver();
    }

    Clock::RunCalls();
    ResumeRoutines();
    Component::UpdateAll();

    // Tweens come last, so that those which the events of clips start show in the same frame.
    Animated::AdvanceAll(Clock::DeltaTime());
    AdvanceTweens(Clock::DeltaTime());

    Component::LateUpdateAll();
    Clock::OnLateTick().Raise(Clock::DeltaTime());
    LayOutInterface();
    Visual::FindWhatIsOnScreen();

    Sound::Update();
    Object::DestroyReleased();
}

}  // namespace engine
