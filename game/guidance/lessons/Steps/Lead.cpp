/*
 * Keeps one script step in line with what the player does. At each check it asks for the current
 * move and compares it with the one last shown, and just a different one redraws the bubble, the
 * hand or arrow and the nodes that take clicks. A running drag suspends this, and the step ends
 * once the given condition holds outside a drag.
 */
#include "game/guidance/lessons/Steps/Lead.h"

#include <memory>

#include "game/interface/UIManager.h"
#include "game/interface/controls/DragAndDropable.h"
#include "game/production/units/UIOrbWorkerPanel.h"
#include "game/tutorial/TutorialHand.h"

namespace game {

namespace {

void ShowWorkerPanel(bool isShown) {
    UIManager::instance->SetOrbsVisibleByType("UIOrbWorkerPanel", isShown);
}

void ShowMove(AbstractTutorialSequence& lesson, const NextMove& move) {
    if (const int* index = std::get_if<int>(&move.Bubble))
        lesson.ShowBubbleByIndex(*index);
    else if (const auto* id = std::get_if<std::string_view>(&move.Bubble))
        lesson.ShowBubble(*id);
    else
        lesson.HideBubble();

    lesson.HideArrow();
    if (!move.Target)
        return lesson.BlockEverything();
    // The bubble has no other place over a field or a pasture.
    ShowWorkerPanel(move.Bubble.index() == 0 || move.Target->GetAbove<UIOrbWorkerPanel>());
    if (UIOverlayBase* top = UIManager::instance->GetTop())
        lesson.KeepOpen(top);
    lesson.SetClickTarget(move.Target);
    lesson.AddClickTargets({move.Over.begin(), move.Over.end()});
    lesson.AddClickTargets({move.Also.begin(), move.Also.end()});

    // The target itself opens the path, so two nodes in Over make three places and a drag, while
    // an empty Over leaves one place and a tap.
    std::vector<HandPlace> path{move.Target};
    path.insert(path.end(), move.Over.begin(), move.Over.end());
    if (path.size() > 1)
        lesson.Hand().ShowIconDrag(move.Icon, path);
    else if (move.IsFromCenter)
        lesson.Hand().ShowFromCenter(path.front(), move.Side);
    else
        lesson.ShowArrow(move.Target, move.Side);
    lesson.Hand().ComeAfter(AbstractTutorialSequence::ShowHandDelay);
}

}  // namespace

void Lead(LessonScript& script, std::function<NextMove()> next, StepCondition isDone) {
    AbstractTutorialSequence& lesson = script.Lesson;
    const auto follow = [&lesson, next, isDone, shown = std::make_shared<std::optional<NextMove>>()] {
        // A drag keeps its targets, and is judged when it is over.
        if (Draggable::Current()) {
            lesson.HideArrow();
            // An empty optional equals no move, so after the drag even the same move counts as new
            // and is drawn again.
            shown->reset();
            return false;
        }
        if (isDone()) {
            shown->reset();
            return true;
        }
        if (const NextMove move = next(); move != *shown) {
            *shown = move;
            ShowMove(lesson, move);
        }
        return false;
    };
    script.When(follow, [&lesson] {
        lesson.StopPointing();
        ShowWorkerPanel(true);
    });
    // If the lesson stops in the middle of the step, the closing action above may not run, and a
    // hidden worker panel would stay hidden.
    lesson.OnStop([] { ShowWorkerPanel(true); });
}

}  // namespace game
