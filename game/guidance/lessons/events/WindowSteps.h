#pragma once

#include "game/guidance/lessons/AbstractTutorialSequence.h"
#include "game/interface/UIManager.h"

// Steps that several lessons share: those that show the player round a window.

namespace game {

class UIWindowSchedule;

/// Waits until the player has finished what he is doing and nobody speaks, and then locks the screen.
void AwaitFreeScreen(LessonScript& script);

/// Points at a button until it is clicked.
void Press(LessonScript& script, std::function<UIComponentBase*()> button, std::optional<int> bubble);

/// Waits for a window, which is then kept open, and until it has come to rest.
template <class Window>
auto AwaitWindow(Ref<Window>& window) {
    return [&window](LessonScript& script) {
        const auto keep = [&window, &lesson = script.Lesson] {
            window = UIManager::instance->GetTop<Window>();
            lesson.StopPointing();
            lesson.KeepOpen(window);
        };
        script.When([] { return UIManager::instance->IsTop<Window>(); }, keep).Until([&window] {
            return window->State() == OverlayState::Shown;
        });
    };
}

/// Points at what opens a window, and then waits for the window as `AwaitWindow` does.
template <class Window>
auto OpenWindow(Ref<Window>& window) {
    return [&window](LessonScript& script, FindLessonTarget opener, std::optional<int> bubble) {
        script.Tap(std::move(opener), bubble, [] { return UIManager::instance->IsTop<Window>(); })
            .Then(AwaitWindow(window));
    };
}

/// Keeps the cards of the schedule where they are, until the lesson stops.
void HoldScrolling(AbstractTutorialSequence& lesson, UIWindowSchedule& schedule);

/// Makes an action that reports a step to analytics.
StepAction Reporting(std::string step, TutorialType type);

}  // namespace game
