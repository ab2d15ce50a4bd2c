#pragma once

#include <vector>

#include "engine/draw/visuals/Particles.h"
#include "game/Game.h"

namespace game {

/// Effects of an object that clips and code start and stop by their number. An unknown number throws.
class EventFXAnimation : public Component {
public:
    void StartEffect(int index) { _effects.at(index)->Play(); }
    void StopEffect(int index) { _effects.at(index)->Stop(); }
    void StopAll();

private:
    std::vector<Ref<Particles>> _effects;

    BOOST_DESCRIBE_CLASS(EventFXAnimation, (Component), (StopAll), (), (_effects))
};

/// Shows that a building works: the particles and clips below its node run only then. When it stops, smoke in the air
/// drifts off, and sails stand still where they are.
class FxController : public Component {
public:
    void PlayFx();
    void StopFx();

private:
    OptionalRef<EventFXAnimation> _specialEffects;

    BOOST_DESCRIBE_CLASS(FxController, (Component), (), (), (_specialEffects))
};

}  // namespace game
