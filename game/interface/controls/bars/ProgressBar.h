#pragma once

#include "engine/core/Callback.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Graphic.h"
#include "game/Game.h"

namespace game {

/// A bar without a caption that fills at a steady pace, as the one of experience does.
class ProgressBar : public Component {
public:
    /// Seconds for the whole bar.
    float AnimSpeed = 1;

    Graphic& FillImage() const { return *_fill; }

    /// A running animation is completed first. A value above 1 takes its time as if the bar were that long.
    /// `onComplete` is for an animated change.
    void SetProgress(float value, bool animated = false, float delay = 0, Callback<> onComplete = {});
    void CompleteProgressAnimation() { _animation.Finish(); }
    /// Stops it where it is, without its completion.
    void Kill() { _animation.Stop(); }

private:
    Ref<Graphic> _fill;
    RunningTween _animation;

    BOOST_DESCRIBE_CLASS(ProgressBar, (Component), (AnimSpeed), (), (_fill))
};

}  // namespace game
