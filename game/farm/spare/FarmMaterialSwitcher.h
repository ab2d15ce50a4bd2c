// Spare: no template of the game uses this.
#pragma once

#include "engine/input/Pointer.h"
#include "game/Game.h"

namespace game {

/// Lets the bodies below its node look worn, until a tap renovates them one after the other.
class FarmMaterialSwitcher : public Component, public ClickHandler {
public:
    bool IsDefaultMaterial() const { return !_readyToRenovate; }
    /// Lets the next tap renovate the bodies.
    void UnlockRenovation() { _readyToRenovate = true; }
    void SetDefaultMaterial();
    void SetOldMaterial();

private:
    void OnPointerClick(const PointerEvent& event) override;

    bool _readyToRenovate = false;

    BOOST_DESCRIBE_CLASS(FarmMaterialSwitcher, (Component), (), (), ())
};

}  // namespace game
