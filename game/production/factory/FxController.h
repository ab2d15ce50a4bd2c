#pragma once

#include "game/production/factory/EventFXAnimation.h"

namespace game {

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
