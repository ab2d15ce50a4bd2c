#pragma once

#include "engine/ui/text/Text.h"
#include "game/interface/orbs/OrbKinds.h"

namespace game {

class TimerState;

/// The time left over a field's cell or an animal, which fades in as the camera comes close.
class UIOrbZoomInTimer : public UIOrbZoomDependent {
public:
    /// It may be none, and must outlive the orb.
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

/// The time left over a building, at any zoom.
class UIOrbSaleTimer : public UIOrbAbstractForBuilding {
public:
    /// It may be none, and must outlive the orb.
    void SetContent(const TimerState* timer) { _timer = timer; }
    void UpdateByFrameTick(float deltaTime) override;

private:
    Ref<Text> _timerText;
    const TimerState* _timer = nullptr;

    BOOST_DESCRIBE_CLASS(UIOrbSaleTimer, (UIOrbAbstractForBuilding), (), (), (_timerText))
};

/// A time that its subclass knows.
class UIOrbTimerSpeedup : public UIWorldAttachableForMoving {
public:
    void UpdateByFrameTick(float deltaTime) override;

protected:
    virtual void UpdateProgress(float deltaTime) = 0;

    Ref<Text> _timerText;

    BOOST_DESCRIBE_CLASS(UIOrbTimerSpeedup, (UIWorldAttachableForMoving), (), (_timerText), ())
};

}  // namespace game
