/*
 * Supplies steps that several lessons share: waiting for a free screen, pressing a button, holding
 * the schedule still and reporting progress. What the steps need later is captured by value or
 * held in a shared pointer, since they run after these functions have returned.
 */
#include "game/guidance/lessons/events/WindowSteps.h"

#include <memory>

#include "game/fair/windows/UIWindowSchedule.h"
#include "game/interface/UIComponentBase.h"

namespace game {
namespace {

/// Something is open that only the player can end.
bool IsPlayerOccupied() {
    const UIManager& interface = *UIManager::instance;
    return UIManager::NeedWaitForOverlay() || interface.IsBusyWith(Activity::Building) ||
           interface.IsBusyWith(Activity::MiniGame);
}

bool IsScreenFreeForLesson() {
    return !IsPlayerOccupied() && !AbstractTutorialSequence::HasBlockingActivities();
}

}  // namespace

void AwaitFreeScreen(LessonScript& script) {
    AbstractTutorialSequence& lesson = script.Lesson;
    const auto makeWay = [&lesson] {
        if (IsPlayerOccupied())
            lesson.LeaveScreen();
    };
    // If the player is occupied, the lesson leaves the screen and the second step waits for him.
    // If other activities alone block, neither half of this condition holds, and the first step
    // waits. The locks are applied when nothing is in the way.
    script.When([] { return IsPlayerOccupied() || IsScreenFreeForLesson(); }, makeWay);
    script.When(IsScreenFreeForLesson, [&lesson] { lesson.DefaultLocks(); });
}

void Press(LessonScript& script, std::function<UIComponentBase*()> button, std::optional<int> bubble) {
    // One flag is shared by the listener, which sets it, and the tap, which ends on it. It is
    // reset before listening, so an earlier click doesn't count.
    const auto isClicked = std::make_shared<bool>();
    script
        .Do([=, &lesson = script.Lesson] {
            *isClicked = false;
            button()->OnClick.AddOnce(&lesson, [isClicked] { *isClicked = true; });
        })
        .Tap([button] { return button(); }, bubble, [isClicked] { return *isClicked; });
}

void HoldScrolling(AbstractTutorialSequence& lesson, UIWindowSchedule& schedule) {
    schedule.SetScrollEnabled(false);
    lesson.OnStop([window = Ref(&schedule)] {
        if (window)
            window->SetScrollEnabled(true);
    });
}

StepAction Reporting(std::string step, TutorialType type) {
    // Copies the step's name and type, as the action runs after the arguments are gone.
    return [=] { AbstractTutorialSequence::SendEvent(step, type); };
}

}  // namespace game
