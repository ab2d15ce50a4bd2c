#include "game/orders/visitor/EventDirectorTruckView.h"

#include "engine/motion/clips/Animator.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/farm/SceneManager.h"
#include "game/farm/models/SceneObjectBase.h"
#include "game/farm/scene/SceneObjectFactory.h"
#include "game/farm/views/Touches.h"
#include "game/interface/UIManager.h"
#include "game/orders/trucks/TruckOrbs.h"
#include "game/orders/visitor/DirectorEventManager.h"
#include "game/orders/visitor/UIWindowEventDirector.h"

namespace game {
namespace {

constexpr float DriveInSeconds = 2.5f;

}  // namespace

/// The visiting truck, whose rules are `DirectorEventManager`'s.
class EventDirectorTruck : public SceneObjectBase {};
SCENE_OBJECT(EventDirectorTruck, EventDirectorTruck, EventDirectorTruckView)

void EventDirectorTruckView::Initialize(SceneObjectBase& sceneObject, bool initialCreation) {
    SceneObjectView::Initialize(sceneObject, initialCreation);
    Node* anchor = GetNode()->Find("OrbAnchor");
    Orb = UIManager::instance->CreateOrb<UIOrbEventDirector>(anchor ? anchor : GetNode());
    Orb->OnClick.Add(this, &EventDirectorTruckView::EnterUi);
    Orb->SetVisibility(false);
    if (SceneObjectAnimator)
        SceneObjectAnimator->SetTrigger("Loaded");
}

void EventDirectorTruckView::Remove() {
    Orb->GetNode()->Destroy();
    SceneObjectView::Remove();
}

void EventDirectorTruckView::HandleClick() {
    if (SceneManager::instance->CurrentGameMode() != GameMode::Game) {
        BringCarriedToTouch();
        return;
    }
    SceneObjectView::HandleClick();
    EventAggregator::instance->HandleSceneObjectClick(this, Model().Data().Type);
}

void EventDirectorTruckView::EnterUi() {
    if (DirectorEventManager::instance->IsTruckOnScene() || DirectorEventManager::instance->IsTruckHeld())
        UIManager::instance->EnqueueWindow<UIWindowEventDirector>(PrevWindow::MainScreen);
}

void EventDirectorTruckView::ExitUi() {
    if (UIManager::instance->IsTopWindow<UIWindowEventDirector>())
        UIManager::instance->DeEnqueueWindow<UIWindowEventDirector>();
}

void EventDirectorTruckView::SetVisible(bool visible) {
    _arrival.Cancel();
    if (SceneObjectAnimator)
        SceneObjectAnimator->SetBool("Show", visible);
    Orb->SetVisibility(visible);
}

void EventDirectorTruckView::MoveIn(Callback<> onComplete) {
    SetVisible(true);
    Orb->SetVisibility(false);
    _arrival = DelayedCall(this, DriveInSeconds, [this, onComplete = std::move(onComplete)] {
        Orb->SetVisibility(true);
        onComplete();
    });
}

}  // namespace game
