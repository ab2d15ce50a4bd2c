#include "game/guidance/lessons/events/WindowSteps.h"

#include <memory>

#include "game/interface/UIComponentBase.h"

namespace game {

void AwaitFreeScreen(LessonScript& script) {
    using Lesson = AbstractTutorialSequence;
    Lesson& lesson = script.Lesson;
    script
        .When([] { return Lesson::NeedWaitForOverlay() || !Lesson::HasBlockingActivities(); },
              [&lesson] {
                  if (Lesson::NeedWaitForOverlay())
                      lesson.LightUnlocks();
              })
        .When([] { return !Lesson::HasBlockingActivities(); }, [&lesson] { lesson.DefaultLocks(); });
}

void Press(LessonScript& script, std::function<UIComponentBase*()> button, std::optional<int> bubble) {
    const auto isClicked = std::make_shared<bool>();
    script
        .Do([=, &lesson = script.Lesson] {
            *isClicked = false;
            button()->OnClick.AddOnce(&lesson, [isClicked] { *isClicked = true; });
        })
        .Tap([button] { return button(); }, bubble, [isClicked] { return *isClicked; });
}

StepAction Reporting(std::string step, TutorialType type) {
    return [=] { AbstractTutorialSequence::SendEvent(step, type); };
}

}  // namespace game
