#include "game/interface/controls/buttons/UIHoldButton.h"

#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(UIHoldButton)

void UIHoldButton::OnPointerDown(const PointerEvent& /*event*/) {
    _isHolding = true;
    OnHold.Raise();
}

void UIHoldButton::OnPointerUp(const PointerEvent& /*event*/) {
    _isHolding = false;
    OnRelease.Raise();
}

}  // namespace game
