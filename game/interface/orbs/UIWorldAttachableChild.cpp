#include "game/interface/orbs/UIWorldAttachableChild.h"

#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(UIWorldAttachableChild)

void UIWorldAttachableChild::SetVisibility(bool value) {
    _cachedVisible = value;
    Show(value && _isVisibleByType);
}

void UIWorldAttachableChild::SetVisibleByType(bool isVisible) {
    _isVisibleByType = isVisible;
    SetVisibility(_cachedVisible);
}

}  // namespace game
