#pragma once

#include "engine/core/Callback.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Graphic.h"
#include "game/Game.h"

namespace game {

/// A bar without a caption that fills at a steady pace, like the bar of experience.
class ProgressBar : public Component {
public:
    /// The seconds in which the whole bar fills.
    float AnimSpeed = 1;

    Graphic& FillImage() const { return *_fill; }

    /// Changes the bar, after completing an animation that runs. A value above 1 takes its time as if the bar were that
    /// long. `onComplete` is for an animated change.
    void SetProgress(float value, bool animated = false, float delay = 0, Callback<> onComplete = {});
    void CompleteProgressAnimation() { _animation.Finish(); }
    /// Stops the animation where it is, and doesn't call its `onComplete`.
    void Kill() { _animation.Stop(); }

private:
    Ref<Graphic> _fill;
    RunningTween _animation;

    BOOST_DESCRIBE_CLASS(ProgressBar, (Component), (AnimSpeed), (), (_fill))
};

}  // namespace game
