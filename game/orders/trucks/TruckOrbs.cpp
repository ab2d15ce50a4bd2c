/*
 * Fills the orbs over the truck yard: one writes the time to the nearest arrival, the other swaps
 * between two pictures or hides.
 */
#include "game/orders/trucks/TruckOrbs.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/core/time/TimeUtils.h"
#include "game/orders/trucks/SalesTruckManager.h"

namespace game {

COMPONENT(UIOrbTruckTimer)
COMPONENT(UIOrbTruckStatus)
COMPONENT(UIOrbEventDirector)

void UIOrbTruckTimer::UpdateProgress(float /*deltaTime*/) {
    // With no truck on the road the manager answers -1, and the caption keeps its last text.
    if (const float seconds = SalesTruckManager::instance->GetNearestArrival(); seconds >= 0)
        _timerText->SetText(TimeUtils::GetTimeCaption(seconds));
}

void UIOrbTruckStatus::Initialize() {
    UIWorldAttachableForMoving::Initialize();
    SetStatus(TruckStatus::None);
}

void UIOrbTruckStatus::SetStatus(TruckStatus status) {
    _pickup->SetActive(status == TruckStatus::ReadyToPickup);
    _load->SetActive(status == TruckStatus::ReadyToLoad);
    SetVisibility(status != TruckStatus::None);
}

}  // namespace game
