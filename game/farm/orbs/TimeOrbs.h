#pragma once

#include "engine/ui/text/Text.h"
#include "game/interface/orbs/OrbKinds.h"

namespace game {

class TimerState;

/// The time that a field's cell or an animal still needs. It fades in as the camera comes close.
class UIOrbZoomInTimer : public UIOrbZoomDependent {
public:
    /// The timer may be none, and must outlive the orb.
    void SetTargetTimer(const TimerState* timer) { _timer = timer; }
    void UpdateByFrameTick(float deltaTime) override;

private:
    void Initialize() override;
    void Show(Cause cause) override;
    void Hide(Cause cause) override;

    Ref<Text> _timerText;
    const TimerState* _timer = nullptr;
    int _cachedTimeLeft = -1;

    BOOST_DESCRIBE_CLASS(UIOrbZoomInTimer, (UIOrbZoomDependent), (), (), (_timerText))
};

/// Shows a time that its subclass writes into `_timerText` in every frame.
class UIOrbTimerSpeedup : public UIWorldAttachableForMoving {
public:
    void UpdateByFrameTick(float deltaTime) override;

protected:
    virtual void UpdateProgress(float deltaTime) = 0;

    Ref<Text> _timerText;

    BOOST_DESCRIBE_CLASS(UIOrbTimerSpeedup, (UIWorldAttachableForMoving), (), (_timerText), ())
};

}  // namespace game
