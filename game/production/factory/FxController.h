#pragma once

#include <vector>

#include "engine/draw/visuals/Particles.h"
#include "game/Game.h"

namespace game {

/// The effects of an object that are started and stopped by number. A number beyond them throws.
class EventFXAnimation : public Component {
public:
    void StartEffect(int index) { _effects.at(index)->Play(); }
    void StopEffect(int index) { _effects.at(index)->Stop(); }
    void StopAll();

private:
    std::vector<Ref<Particles>> _effects;

    BOOST_DESCRIBE_CLASS(EventFXAnimation, (Component), (StopAll), (), (_effects))
};

/// How a building shows that it works: the particles and the clips below this node run only then. Smoke that is in the
/// air drifts off, and sails stand still where they are.
class FxController : public Component {
public:
    void PlayFx();
    void StopFx();

private:
    OptionalRef<EventFXAnimation> _specialEffects;

    BOOST_DESCRIBE_CLASS(FxController, (Component), (), (), (_specialEffects))
};

}  // namespace game
