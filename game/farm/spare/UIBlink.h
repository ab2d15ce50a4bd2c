// Spare: no template of the game uses this.
#pragma once

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

/// Makes the interface picture on its node blink for as long as it runs.
class UIBlink : public Component {
    void Enabled() override { SetBlink(BlinksASecond); }
    void Disabled() override { SetBlink(0); }
    void SetBlink(float rate);

    static constexpr float BlinksASecond = 1.2f;

    BOOST_DESCRIBE_CLASS(UIBlink, (Component), (), (), ())
};

}  // namespace game
