#pragma once

#include "engine/motion/clips/Animator.h"
#include "game/production/factory/FarmDeviceEffectsView.h"

namespace game {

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

}  // namespace game
