/*
 * Brings a building into view and has the player open it. First the script waits for the
 * building's view, then the camera turns and workers stop taking taps, then `Lead` asks for the
 * tap, and at last the opened window is kept open.
 */
#include "game/guidance/lessons/Steps/Farm.h"

#include "engine/input/Collider.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/interface/UIManager.h"
#include "game/people/workers/FarmWorker.h"
#include "game/people/workers/WorkersManager.h"

namespace game {
namespace {

/// Whoever stands in front of a building would take the tap that is meant for it.
void LetTapsPassWorkers(AbstractTutorialSequence& lesson) {
    for (FarmWorker* worker : WorkersManager::instance->GetTotalWorkers()) {
        if (auto* collider = worker->GetTransform()->Get<Collider>())
            lesson.Override(collider, collider->TakesPointer, false);
    }
}

}  // namespace

void OpenBuilding(LessonScript& script, std::function<SceneObjectView*()> building, NextMove::BubbleName bubble,
                  StepCondition isOpen) {
    AbstractTutorialSequence& lesson = script.Lesson;
    const auto look = [=, &lesson] {
        // With the window open already, the camera and the workers are left alone.
        if (isOpen())
            return;
        const float lift = DB::UiSettings().PreviewBuildingFocusVerticalOffset;
        lesson.LookAt(building()->OffsetTransform()->Position() + Vec3(lift, 0, lift));
        LetTapsPassWorkers(lesson);
    };
    const auto tap = [=] {
        // No target is given while the camera still moves.
        if (!AbstractTutorialSequence::IsCameraStable())
            return NextMove{};
        return NextMove::Tap(building(), bubble);
    };
    // Waiting for a view is what lets `look` dereference `building()` unchecked.
    script.When([=] { return isOpen() || building(); }, look).Then(Lead, tap, isOpen).Do([&lesson] {
        lesson.KeepOpen(UIManager::instance->GetTop());
    });
}

}  // namespace game
