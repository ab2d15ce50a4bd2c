#include "game/guidance/lessons/Steps/Farm.h"

#include "engine/input/Collider.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/people/workers/FarmWorker.h"
#include "game/people/workers/WorkersManager.h"
#include "game/production/views/ProductionView.h"

namespace game {
namespace {

/// Whoever stands in front of a building would take the tap that is meant for it.
void LetTapsPassWorkers(AbstractTutorialSequence& lesson) {
    for (FarmWorker* worker : WorkersManager::instance->GetTotalWorkers()) {
        if (auto* collider = worker->GetTransform()->Get<Collider>())
            lesson.Override(collider, collider->TakesPointer, false);
    }
}

std::vector<Node*> ButtonsOverBuilding(const SceneObjectView* building) {
    std::vector<Node*> buttons;
    const auto* production = dynamic_cast<const ProductionView*>(building);
    if (Node* orb = production ? production->OrbTransform() : nullptr) {
        for (const UIButton* button : orb->GetAllBelow<UIButton>(Search::All))
            buttons.push_back(button->GetNode());
    }
    return buttons;
}

}  // namespace

void OpenBuilding(LessonScript& script, std::function<SceneObjectView*()> building, NextMove::BubbleName bubble,
                  StepCondition isOpen) {
    AbstractTutorialSequence& lesson = script.Lesson;
    const auto look = [=, &lesson] {
        if (isOpen())
            return;
        const float lift = DB::UiSettings().PreviewBuildingFocusVerticalOffset;
        lesson.LookAt(building()->OffsetTransform()->Position() + Vec3(lift, 0, lift));
        LetTapsPassWorkers(lesson);
    };
    const auto tap = [=] {
        if (!AbstractTutorialSequence::IsCameraStable())
            return NextMove{};
        return NextMove{.Target = building()->GetNode(), .Bubble = bubble, .Also = ButtonsOverBuilding(building())};
    };
    script.When([=] { return isOpen() || building(); }, look).Then(Lead, tap, isOpen).Do([&lesson] {
        lesson.KeepOpen(UIManager::instance->GetTop());
    });
}

}  // namespace game
