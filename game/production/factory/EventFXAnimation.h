#pragma once

#include <vector>

#include "engine/draw/visuals/Particles.h"
#include "game/Game.h"

namespace game {

/// Effects of an object that clips and code start and stop by their number. An unknown number throws. No building has
/// such effects yet.
class EventFXAnimation : public Component {
public:
    void StopAll();

    // Nothing calls these at present.

    void StartEffect(int index) { _effects.at(index)->Play(); }
    void StopEffect(int index) { _effects.at(index)->Stop(); }

private:
    std::vector<Ref<Particles>> _effects;

    BOOST_DESCRIBE_CLASS(EventFXAnimation, (Component), (StopAll), (), (_effects))
};

}  // namespace game
