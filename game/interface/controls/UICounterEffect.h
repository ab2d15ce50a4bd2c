#pragma once

#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Text;
}

namespace game {

BOOST_DEFINE_ENUM_CLASS(CounterEffectAlign, Left, Right);

/// A change like "+5" that fades in and out beside a counter whenever it is activated: "UI/Controls/CounterEffect".
class UICounterEffect : public Component {
public:
    void SetValue(int count);
    void SetAlign(CounterEffectAlign align);

private:
    void Enabled() override;
    void Disabled() override { _sequence.Stop(); }

    Ref<Text> _text;
    TweenSequence _sequence;

    BOOST_DESCRIBE_CLASS(UICounterEffect, (Component), (), (), (_text))
};

}  // namespace game
