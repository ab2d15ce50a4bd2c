#pragma once

#include "engine/draw/visuals/Particles.h"
#include "game/production/factory/DeviceAnimator.h"

namespace game {

/// The animator of the kitchen, whose clip calls `TimeLineEggCrack` when an egg cracks.
class EggFabricAnimator : public DeviceAnimator {
public:
    void TimeLineEggCrack() { _eggCrackParticle->Play(); }

private:
    Ref<Particles> _eggCrackParticle;

    BOOST_DESCRIBE_CLASS(EggFabricAnimator, (DeviceAnimator), (TimeLineEggCrack), (), (_eggCrackParticle))
};

}  // namespace game
