// Not used by the game yet.

#pragma once

#include "engine/core/Callback.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Text;
}

namespace game {

/// A label like "80%" that can count to its new value, fast at first. It counts on while it is hidden.
class TextProgressBar : public Component {
public:
    /// Shows a value. `animationCompleted` is for an animated change.
    void SetProgress(int value, bool animated = false, float delay = 0, Callback<> animationCompleted = {});
    void Kill() { _count.Stop(); }

private:
    int ShownValue() const;
    void Show(int value);

    Ref<Text> _countText;
    RunningTween _count;

    BOOST_DESCRIBE_CLASS(TextProgressBar, (Component), (), (), (_countText))
};

}  // namespace game
