#pragma once

#include "engine/draw/visuals/Particles.h"
#include "engine/motion/clips/Animator.h"
#include "game/Game.h"

namespace game {

/// Something that shows only while a building works: the particles on its node, or else the whole node.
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

/// Shows whether a building works, by its animator's "Working" and by its effects. With a `RendererVisibleChecker`
/// below it, both rest while nobody looks.
class DeviceAnimator : public Component {
public:
    void SetWorking(bool value);

private:
    void Started() override;
    void UpdateAnimations();

    OptionalRef<FarmDeviceEffectsView> _farmDeviceEffectsView;
    OptionalRef<Animator> _modelAnimator;
    bool _active = false;
    bool _isSeen = true;

    BOOST_DESCRIBE_CLASS(DeviceAnimator, (Component), (), (), (_farmDeviceEffectsView, _modelAnimator))
};

/// The animator of the kitchen, whose clip calls `TimeLineEggCrack` when an egg cracks.
class EggFabricAnimator : public DeviceAnimator {
public:
    void TimeLineEggCrack() { _eggCrackParticle->Play(); }

private:
    Ref<Particles> _eggCrackParticle;

    BOOST_DESCRIBE_CLASS(EggFabricAnimator, (DeviceAnimator), (TimeLineEggCrack), (), (_eggCrackParticle))
};

}  // namespace game
