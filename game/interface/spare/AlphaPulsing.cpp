// Not used by the game yet.

#include "engine/motion/Tween.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Graphic.h"
#include "game/Game.h"

namespace game {

/// Fades a text, a picture or both out and in again for as long as it runs.
class AlphaPulsing : public Component {
    void Enabled() override {
        Pulse(_targetText);
        Pulse(_targetImage);
    }

    void Disabled() override { StopTweens(this); }

    void Pulse(Graphic* target) {
        if (!target)
            return;
        target->SetAlpha(_alphaRange.y);
        const auto show = [target](float alpha) { target->SetAlpha(alpha); };
        Tween(this, _alphaRange.y, _alphaRange.x, _duration, show).Target(target).Yoyo();
    }

    OptionalRef<Graphic> _targetText, _targetImage;
    Vec2 _alphaRange{0, 1};  // the faintest, and where it starts
    float _duration = 1;     // of one way

    BOOST_DESCRIBE_CLASS(AlphaPulsing, (Component), (), (), (_targetText, _targetImage, _alphaRange, _duration))
};
COMPONENT(AlphaPulsing)

}  // namespace game
