/*
 * Combines two facts, whether the building works and whether it is seen, into the state of its
 * animator and effects. `SetWorking` and the visibility event each change one flag, and
 * `UpdateAnimations` then sets everything anew from both.
 */
#include "game/production/factory/DeviceAnimator.h"

#include "engine/scene/ComponentClass.h"
#include "game/farm/visuals/RendererVisibleChecker.h"

namespace game {

COMPONENT(DeviceAnimator)

void DeviceAnimator::Started() {
    // Without a checker `_isSeen` keeps its initial true, so the building counts as always seen.
    if (auto* checker = GetNode()->GetBelow<RendererVisibleChecker>()) {
        _isSeen = checker->IsVisible();
        checker->BecameVisible.Add(this, [this](bool isVisible) {
            _isSeen = isVisible;
            UpdateAnimations();
        });
    }
    UpdateAnimations();
}

void DeviceAnimator::SetWorking(bool value) {
    if (std::exchange(_active, value) != value)
        UpdateAnimations();
}

void DeviceAnimator::UpdateAnimations() {
    if (_modelAnimator) {
        _modelAnimator->SetOn(_isSeen);
        // This is set even while unseen, so the animator has the right state when it is switched
        // on again.
        _modelAnimator->SetBool("Working", _active);
    }
    if (_farmDeviceEffectsView)
        _farmDeviceEffectsView->SetEffectsState(_active && _isSeen);
}

}  // namespace game
