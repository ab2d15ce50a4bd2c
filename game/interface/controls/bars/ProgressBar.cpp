#include "game/interface/controls/bars/ProgressBar.h"

#include "engine/scene/ComponentClass.h"
#include "game/interface/controls/Sprites.h"

namespace game {

COMPONENT(ProgressBar)

void ProgressBar::SetProgress(float value, bool animated, float delay, Callback<> onComplete) {
    CompleteProgressAnimation();
    // The completion of the animation before may have started another one.
    Kill();
    if (!animated)
        return SetFillAmount(*_fill, value);
    const float from = FillAmountOf(*_fill);
    _animation = Tween(this, from, std::clamp(value, 0.0f, 1.0f), AnimSpeed * std::abs(value - from),
                       [this](float amount) { SetFillAmount(*_fill, amount); })
                     .Delay(delay)
                     .OnComplete(std::move(onComplete));
}

}  // namespace game
