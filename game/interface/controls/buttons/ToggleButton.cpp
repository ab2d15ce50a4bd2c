#include "game/interface/controls/buttons/ToggleButton.h"

#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(ToggleButton)

void ToggleButton::SetValue(bool value) {
    _value = value;
    OnImage->SetOn(value);
    OffImage->SetOn(!value);
}

}  // namespace game
