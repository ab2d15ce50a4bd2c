#pragma once

#include <string>

#include "engine/input/Pointer.h"
#include "game/Game.h"

namespace game {

/// Answers a tap on its node's colliders with a sound and the default clip of the node's `ClipPlayer`.
class TapAnswer : public Component, public ClickHandler {
    void OnPointerClick(const PointerEvent& event) override;

    std::string _sound;

    BOOST_DESCRIBE_CLASS(TapAnswer, (Component), (), (), (_sound))
};

}  // namespace game
