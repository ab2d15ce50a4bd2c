/*
 * Shows the event truck on the farm, with an orb above it that leads to the event's window. The
 * orb starts hidden and appears through `SetVisible`, or through `MoveIn` once the truck has had
 * time to drive in. Both go through `_arrival`, the pending end of the drive, so that only the
 * latest request counts.
 */
#include "game/orders/EventDirectorTruckView.h"

#include "engine/motion/Animator.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/core/NotYet.h"
#include "game/farm/SceneManager.h"
#include "game/farm/models/SceneObjectBase.h"
#include "game/farm/views/Touches.h"
#include "game/interface/UIManager.h"
#include "game/orders/trucks/TruckOrbs.h"

namespace game {
namespace {

constexpr float DriveInSeconds = 2.5f;

}  // namespace

void EventDirectorTruckView::Initialize(SceneObjectBase& sceneObject, bool initialCreation) {
    SceneObjectView::Initialize(sceneObject, initialCreation);
    // The base class is initialized first, as the orb and the animator trigger build on what it
    // sets up.
    Orb = UIManager::instance->CreateOrb<UIOrbEventDirector>(GetNode());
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
    // Outside the normal game mode a click moves the carried object to the touch, and neither the
    // base class nor the listeners hear of it.
    if (SceneManager::instance->CurrentGameMode() != GameMode::Game) {
        BringCarriedToTouch();
        return;
    }
    SceneObjectView::HandleClick();
    EventAggregator::instance->HandleSceneObjectClick(this, Model().Data().Type);
}

void EventDirectorTruckView::EnterUi() {
    NotYet("orders: open the window of the truck event");
}

void EventDirectorTruckView::ExitUi() {
    NotYet("orders: close the window of the truck event");
}

void EventDirectorTruckView::SetVisible(bool visible) {
    // Otherwise a truck hidden during its drive would get its orb back when the delay ends. The
    // `onComplete` of a cancelled drive is not called.
    _arrival.Cancel();
    if (SceneObjectAnimator)
        SceneObjectAnimator->SetBool("Show", visible);
    Orb->SetVisibility(visible);
}

void EventDirectorTruckView::MoveIn(Callback<> onComplete) {
    SetVisible(true);
    // `SetVisible` has just shown the orb along with the truck; it is hidden again until the drive
    // is over.
    Orb->SetVisibility(false);
    _arrival = DelayedCall(this, DriveInSeconds, [this, onComplete] {
        Orb->SetVisibility(true);
        onComplete();
    });
}

}  // namespace game
