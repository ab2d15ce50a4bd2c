/*
 * Drives the time captions that float over the farm. The zoom timer fades in and out around its
 * base class's Show and Hide and rewrites its text only when the whole second changes. The speedup
 * orb leaves its text to the subclass.
 */
#include "game/farm/orbs/TimeOrbs.h"

#include <cmath>

#include "engine/scene/ComponentClass.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/configuration/documents/Values.h"
#include "game/core/time/TimeUtils.h"
#include "game/interface/Fades.h"
#include "game/player/TimerState.h"

namespace game {
namespace {

constexpr float ZoomFadeSeconds = 0.4f;

}  // namespace

COMPONENT(UIOrbZoomInTimer)

void UIOrbZoomInTimer::Initialize() {
    UIOrbZoomDependent::Initialize();
    SetZooming(DB::UiSettings().TimersZoomRange->Min, DB::UiSettings().TimersZoomRange->Max);
    // Starts invisible, so that the first Show has something to fade in from.
    SetOpacity(GetNode(), 0);
    Show(Cause::Owner);
}

void UIOrbZoomInTimer::UpdateByFrameTick(float deltaTime) {
    UIOrbZoomDependent::UpdateByFrameTick(deltaTime);
    if (!_timer || !GetNode()->IsActive())
        return;
    // Rounded up, so 0.4 seconds still reads as 1 and 0 appears only when the time is over.
    const int secondsLeft = static_cast<int>(std::ceil(_timer->Remaining()));
    if (std::exchange(_cachedTimeLeft, secondsLeft) != secondsLeft)
        _timerText->SetText(TimeUtils::GetTimeCaption(static_cast<float>(secondsLeft)));
}

void UIOrbZoomInTimer::Show(Cause cause) {
    // A fade-out still under way would otherwise end in the base's Hide and remove the orb just
    // shown.
    StopTweens(this);
    UIOrbZoomDependent::Show(cause);
    Fade(this, GetNode(), 1, ZoomFadeSeconds);
}

void UIOrbZoomInTimer::Hide(Cause cause) {
    StopTweens(this);
    // The base hides the orb only after the fade, or it would vanish at once.
    Fade(this, GetNode(), 0, ZoomFadeSeconds).OnComplete([this, cause] { UIOrbZoomDependent::Hide(cause); });
}

void UIOrbTimerSpeedup::UpdateByFrameTick(float deltaTime) {
    UIWorldAttachableForMoving::UpdateByFrameTick(deltaTime);
    UpdateProgress(deltaTime);
}

}  // namespace game
