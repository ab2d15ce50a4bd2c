/*
 * Writes the time left on the timer into the orb's text at each frame tick; without a timer the
 * text stays as it is.
 */
#include "game/farm/spare/UIOrbSaleTimer.h"

#include "engine/scene/ComponentClass.h"
#include "game/core/time/TimeUtils.h"
#include "game/player/TimerState.h"

namespace game {

COMPONENT(UIOrbSaleTimer)

void UIOrbSaleTimer::UpdateByFrameTick(float deltaTime) {
    UIOrbAbstractForBuilding::UpdateByFrameTick(deltaTime);
    if (_timer)
        _timerText->SetText(TimeUtils::GetTimeCaption(_timer->Remaining()));
}

}  // namespace game
