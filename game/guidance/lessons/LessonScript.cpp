// The steps that lessons are written in.

#include "game/camera/FarmCamera.h"
#include "game/economy/rewards/UIWindowLevelUp.h"
#include "game/guidance/lessons/AbstractTutorialSequence.h"
#include "game/interface/UIManager.h"

namespace game {
namespace {

bool IsTargetShown(const FindLessonTarget& target) {
    const Node* node = target().Place;
    return node && node->IsActiveInTree();
}

}  // namespace

LessonScript AbstractTutorialSequence::Part(std::string name, Ending ending) {
    TutorialParts.push_back({std::move(name), ending == Ending::AfterLastStep, {}});
    return {*this, TutorialParts.back()};
}

void AbstractTutorialSequence::LevelUpPart() {
    Part("LevelUp")
        .Do([this] {
            if (IsLevelUpActive() || UIManager::instance->IsTop<UIWindowLevelUp>()) {
                LeaveScreen();
                FarmCamera::Lock(this);
                return;
            }
            DefaultLocks();
            CompleteSequencePart("LevelUp");
        })
        .When([] { return !HasBlockingActivities(); }, [this] { DefaultLocks(); });
}

LessonScript& LessonScript::When(StepCondition condition, StepAction action) {
    _part.TutorialSteps.push_back({std::move(condition), std::move(action)});
    return *this;
}

LessonScript& LessonScript::After(float seconds, StepAction action) {
    return When([&lesson = Lesson, seconds] { return lesson.TimeInStep() >= seconds; }, std::move(action));
}

LessonScript& LessonScript::Talk(int conversation) {
    return Converse([&lesson = Lesson, conversation] { lesson.PlayConversationByIndex(conversation); });
}

LessonScript& LessonScript::Talk(std::string_view conversation) {
    return Converse([&lesson = Lesson, name = std::string(conversation)] { lesson.PlayConversation(name); });
}

LessonScript& LessonScript::Converse(StepAction play) {
    When([] { return !AbstractTutorialSequence::IsAnybodyThanking(); },
         [&lesson = Lesson, play] {
             lesson.StopPointing();
             play();
         });
    return Until([] { return !AbstractTutorialSequence::IsConversationOpen(); });
}

LessonScript& LessonScript::LookAt(FindLessonTarget target) {
    When([target] { return target().Place != nullptr; },
         [&lesson = Lesson, target] {
             lesson.LookAt(target().Place->Position());
             lesson.StepBack();
         });
    return Until(AbstractTutorialSequence::IsCameraStable);
}

LessonScript& LessonScript::Tap(FindLessonTarget target, std::optional<int> bubble, StepCondition isDone) {
    When([target, isDone] { return isDone() || IsTargetShown(target); },
         [&lesson = Lesson, target, bubble, isDone] {
             if (!isDone())
                 lesson.PointAt(target(), bubble);
         });
    return When(isDone, [&lesson = Lesson] { lesson.StopPointing(); });
}

LessonScript& LessonScript::Explain(FindLessonTarget target, int bubble) {
    Do([&lesson = Lesson, target, bubble] {
        lesson.BlockEverything();
        lesson.ShowBubbleByIndex(bubble);
        if (target)
            lesson.ShowHighlight(target());
        lesson.AwaitTap();
    });
    return When([&lesson = Lesson] { return lesson.WasTapped(); }, [&lesson = Lesson] { lesson.StopPointing(); });
}

}  // namespace game
