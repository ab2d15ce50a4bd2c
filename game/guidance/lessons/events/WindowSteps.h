#pragma once

#include "game/guidance/lessons/AbstractTutorialSequence.h"
#include "game/interface/UIManager.h"

// Steps for the lessons that show the player round a window.

namespace game {

class UIWindowSchedule;

/// Lets the player finish what he is doing and hear out who speaks; then locks the screen.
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

/// The same, pointing at what opens it.
template <class Window>
auto OpenWindow(Ref<Window>& window) {
    return [&window](LessonScript& script, FindLessonTarget opener, std::optional<int> bubble) {
        script.Tap(std::move(opener), bubble, [] { return UIManager::instance->IsTop<Window>(); })
            .Then(AwaitWindow(window));
    };
}

/// Its cards stay where they are until the lesson stops.
void HoldScrolling(AbstractTutorialSequence& lesson, UIWindowSchedule& schedule);

/// An action that reports a step to analytics.
StepAction Reporting(std::string step, TutorialType type);

}  // namespace game
