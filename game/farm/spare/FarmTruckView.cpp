/*
 * Drives the look and the right of way of a truck from what its navigator reports. The way point
 * at which a new route begins switches the parking effect on or off. The end of a route marks the
 * truck as arrived and clears the effect after a delay. Trucks that touch compare their places,
 * and the later one pauses its navigator.
 */
#include "game/farm/spare/FarmTruckView.h"

#include <tuple>

#include "engine/motion/clips/Animator.h"
#include "engine/scene/ComponentClass.h"
#include "engine/time/Clock.h"

namespace game {

COMPONENT(FarmTruckVisual)
COMPONENT(FarmTruckView)

void FarmTruckVisual::SetShown(bool isShown, float secondsToBlink) {
    GetNode()->Get<Animator>()->SetBool("Shown", isShown);
    DelayedCall(this, secondsToBlink, [this] { PlayBlink(); });
}

void FarmTruckVisual::PlayBlink() {
    if (_blinkVfx)
        _blinkVfx->Play();
}

void FarmTruckVisual::BeTouched() {
    GetNode()->Get<Animator>()->SetTrigger("Action");
}

void FarmTruckVisual::ShowParkingEffect(bool isShow, bool backward, bool destroy) {
    // A call that doesn't change the state ends here, so effects that are playing aren't started
    // again and the parent isn't destroyed.
    if (std::exchange(_parkingEffectIsPlaying, isShow) == isShow)
        return;
    if (destroy && ParkingEffectParent)
        ParkingEffectParent->Destroy();
    for (const Ref<Node>& effect : backward ? ParkingEffectsBackward : ParkingEffects) {
        if (!effect)
            continue;
        effect->SetActive(isShow);
        if (isShow)
            Particles::PlayAll(*effect);
    }
}

WayPointNavigator& FarmTruckView::Navigator() const {
    return *GetNode()->Get<WayPointNavigator>();
}

FarmTruckVisual& FarmTruckView::Visual() const {
    return *GetNode()->GetBelow<FarmTruckVisual>(Search::All);
}

void FarmTruckView::Enabled() {
    Navigator().OnNavigateFinish.AddOnce(WhileActive(), [this] { TruckFinished(); });
    Navigator().OnChangeWayPoint.Add(WhileActive(), [this](WayPoint& point) { NavigatorOnChangeWayPoint(point); });
    Visual().Show();
}

void FarmTruckView::NavigatorOnChangeWayPoint(WayPoint& point) {
    Visual().ShowParkingEffect(point.Type == WayPointType::Parking, false, false);
}

void FarmTruckView::TruckFinished() {
    HasArrived = true;
    DelayedCall(this, FarmTruckVisual::GetParkingEffectDelayTime(),
                [this] { Visual().ShowParkingEffect(false, false, false); });
}

void FarmTruckView::HandleTriggerStay(const FarmTruckView& other) {
    // The queue is compared first and the time second: (1, 3) comes before (1, 5), so the truck
    // with time 5 waits. Of equal pairs neither waits. A truck that is already paused is passed
    // over, so a touch that lasts many frames doesn't begin a pause on each.
    if (IsMoving() && !IsPaused() && other.IsMoving() &&
        std::tie(other.QueueOrder, other.TimeOrder) < std::tie(QueueOrder, TimeOrder))
        Navigator().Pause(AfterCollisionPauseDuration);
}

}  // namespace game
