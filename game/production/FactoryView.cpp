#include "game/production/FactoryView.h"

#include "engine/motion/Animator.h"
#include "engine/scene/ComponentClass.h"
#include "game/core/EventAggregator.h"
#include "game/core/NotYet.h"
#include "game/production/ProductionObjectBase.h"

namespace game {

COMPONENT(FactoryView)

void FactoryView::Initialize(SceneObjectBase& sceneObject, bool initialCreation) {
    BuildingView::Initialize(sceneObject, initialCreation);
    CollectResourcePoint = Node::Create("Collection point", OffsetTransform());
    ResourceDropPoint = Node::Create("Drop-off point", OffsetTransform());
    if (SceneObjectAnimator && SceneObjectAnimator->HasParameter("Working"))
        EventAggregator::instance->OnFrameTick.Add(this, &FactoryView::ShowWhetherWorking);
}

void FactoryView::PostInitialize() {
    NotYet("workers: send a factory's worker to it");
}

void FactoryView::ShowWhetherWorking() {
    const auto* factory = dynamic_cast<const ProductionObjectBase*>(&Model());
    const bool isWorking =
        factory && factory->HasWork() && factory->HasWorker() && factory->FreeFinishedProductionSlots() > 0;
    if (std::exchange(_wasAnimated, isWorking) == isWorking)
        return;
    SceneObjectAnimator->SetBool("Working", isWorking);
    NotYet("production: start or stop a factory's effects");
}

void FactoryView::EnterUi() {
    NotYet("production: the window of a factory");
}

}  // namespace game
