#pragma once

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Animator;
class Particles;
}  // namespace engine

namespace game {

/// One bay of the truck yard with its car. Its animator drives the car in and out by "Show", and the clips call for
/// the dust and the sounds.
class TruckContainer : public Component {
public:
    /// Without `drives`, a car that is to be there stands there at once.
    void SetShown(bool isShown, bool drives);
    bool IsShown() const;
    /// The car is driving in, and one that set out now would run into it.
    bool BlocksTheWayIn() const;
    /// The car has come to rest in its bay, and is not about to leave.
    bool HaveVisualArrived() const;

private:
    void PlayIncomingSound();
    void Timeline_ShowIncomingEffect();
    void Timeline_HideIncomingEffect();
    void Timeline_ShowOutEffect();
    void Timeline_HideOutEffect();

    Ref<Animator> _animator;
    /// The dust of driving off and of backing in, and the puff with which either begins.
    Ref<Particles> ParkingEffectIn, ParkingEffectOut, ParkingEffect;

    BOOST_DESCRIBE_CLASS(TruckContainer, (Component), (), (),
                         (_animator, ParkingEffectIn, ParkingEffectOut, ParkingEffect, PlayIncomingSound,
                          Timeline_ShowIncomingEffect, Timeline_HideIncomingEffect, Timeline_ShowOutEffect,
                          Timeline_HideOutEffect))
};

}  // namespace game
