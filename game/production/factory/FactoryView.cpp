/*
 * Connects a `FarmFactory` with its object on the farm: it shows whether the factory works, sends
 * its workers and opens its window. `Initialize` subscribes to `OnChanged`, so changes of the
 * model reach `ShowWhetherWorking`, which passes only a real switch between working and idle on to
 * the animators and effects.
 */
#include "game/production/factory/FactoryView.h"

#include "engine/motion/clips/Animator.h"
#include "engine/scene/ComponentClass.h"
#include "game/farm/scene/SceneObjectFactory.h"
#include "game/interface/UIManager.h"
#include "game/production/factory/DeviceAnimator.h"
#include "game/production/factory/FxController.h"
#include "game/production/factory/UIWindowMix.h"
#include "game/production/models/FarmFactory.h"

namespace game {

COMPONENT(FactoryView)
SCENE_OBJECT(Factory, FarmFactory, FactoryView)

void FactoryView::Initialize(SceneObjectBase& sceneObject, bool initialCreation) {
    ProductionView::Initialize(sceneObject, initialCreation);
    CollectResourcePoint = Node::Create("Collection point", OffsetTransform());
    ResourceDropPoint = Node::Create("Drop-off point", OffsetTransform());
    fxc = GetNode()->GetBelow<FxController>(Search::All);
    Factory().OnChanged.Add(this, &FactoryView::ShowWhetherWorking);
    // The event tells only of later changes, so the present state is shown once by hand.
    ShowWhetherWorking();
}

FarmFactory& FactoryView::Factory() const {
    // A cast to a reference throws if the model is another kind of building, where a pointer would
    // become null.
    return dynamic_cast<FarmFactory&>(Model());
}

bool FactoryView::CanBySlot() const {
    return Factory().Slot().CanBuySlot();
}

void FactoryView::SendWorkers() {
    ProductionView::SendWorkers();
    Factory().DirectWorker();
}

void FactoryView::ShowWhetherWorking() {
    // `HasModel` comes first because `Factory` needs the model; without one the building counts as
    // idle.
    const bool isWorking = HasModel() && Factory().HasWork() && Factory().HasWorker() && !Factory().IsBlocked();
    // `_wasAnimated` starts empty, which equals neither true nor false, so the first call gets
    // through and sets the initial state.
    if (std::exchange(_wasAnimated, isWorking) == isWorking)
        return;
    if (SceneObjectAnimator && SceneObjectAnimator->HasParameter("Working"))
        SceneObjectAnimator->SetBool("Working", isWorking);
    if (auto* device = GetNode()->GetBelow<DeviceAnimator>(Search::All))
        device->SetWorking(isWorking);
    if (fxc)
        isWorking ? fxc->PlayFx() : fxc->StopFx();
}

void FactoryView::EnterUi() {
    if (const Ref window = UIManager::instance->EnqueueWindow<UIWindowMix>(PrevWindow::MainScreen))
        window->SetContent(Factory());
}

}  // namespace game
