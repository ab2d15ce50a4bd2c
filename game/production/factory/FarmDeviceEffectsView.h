#pragma once

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

/// Something that shows only while a building works: the particles on its node, or else the whole node. No building has
/// such effects yet.
class FarmDeviceEffect : public Component {
public:
    void Play();
    void Stop();

    BOOST_DESCRIBE_CLASS(FarmDeviceEffect, (Component), (), (), ())
};

/// Switches all `FarmDeviceEffect`s below it.
class FarmDeviceEffectsView : public Component {
public:
    void SetEffectsState(bool state);

    BOOST_DESCRIBE_CLASS(FarmDeviceEffectsView, (Component), (), (), ())
};

}  // namespace game
