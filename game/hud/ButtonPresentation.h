#pragma once

#include <string>

#include "engine/core/LinkTo.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

/// Introduces a button of the display: its picture shows large in the middle of the screen and flies to the button's
/// place, where the button appears with a flash and goes on shining.
class ButtonPresentation : public Component {
public:
    /// Plays the introduction. The picture is made below `stage`.
    void Present(Node* stage);
    /// The button is still out of sight: the picture hasn't set out yet.
    bool HidesButton() const { return _hidesButton; }
    void ShowShine();
    void HideShine();

private:
    void Reveal();

    /// The template of the picture.
    LinkTo<Template> _effect;
    /// Seconds until the picture sets out.
    float _flyTime = 0;
    Ref<Node> _flash, _shine;
    TweenSequence _sequence;
    Ref<Node> _picture;
    bool _hidesButton = false;

    BOOST_DESCRIBE_CLASS(ButtonPresentation, (Component), (), (), (_effect, _flyTime, _flash, _shine))
};

}  // namespace game
