/*
 * Turns a wish that a car be there or gone into animator parameters, and tells from the animator's
 * current state how far the car has got. "Show" is the only record of that wish, so no field can
 * fall out of step with it. The handlers add dust and sound at the moments that the clips choose.
 */
#include "game/orders/trucks/TruckContainer.h"

#include "engine/draw/visuals/Particles.h"
#include "engine/motion/clips/Animator.h"
#include "engine/scene/ComponentClass.h"
#include "game/core/SoundEngine.h"

namespace game {

COMPONENT(TruckContainer)

void TruckContainer::SetShown(bool isShown, bool drives) {
    _animator->SetBool("Show", isShown);
    if (isShown && !drives)
        _animator->SetTrigger("Loaded");
}

bool TruckContainer::IsShown() const {
    return _animator->GetBool("Show");
}

bool TruckContainer::BlocksTheWayIn() const {
    // From 65% of "arrive" on, a car no longer blocks, so the next may set out before this one
    // rests: at 0.5 it blocks, at 0.7 not.
    constexpr float BacksInFromShare = 0.65f;
    const bool isBackingIn = _animator->CurrentState() == "arrive" && _animator->CurrentShare() >= BacksInFromShare;
    return IsShown() && !isBackingIn && !HaveVisualArrived();
}

bool TruckContainer::HaveVisualArrived() const {
    return IsShown() && _animator->CurrentState() == "SalesTruckController@Idle";
}

void TruckContainer::PlayIncomingSound() {
    // A drive that is cut short never gets to the end of its dust.
    ParkingEffectIn->Stop();
    SoundEngine::PlaySound("truck_car_incoming");
}

void TruckContainer::Timeline_ShowIncomingEffect() {
    ParkingEffectOut->Play();
    ParkingEffect->Play();
}

void TruckContainer::Timeline_HideIncomingEffect() {
    ParkingEffectOut->Stop();
}

void TruckContainer::Timeline_ShowOutEffect() {
    SoundEngine::PlaySound("truck_car_screeching");
    ParkingEffectIn->Play();
    ParkingEffect->Play();
}

void TruckContainer::Timeline_HideOutEffect() {
    SoundEngine::PlaySound("truck_car_screeching");
    ParkingEffectIn->Stop();
}

}  // namespace game
