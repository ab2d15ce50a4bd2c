#include "game/orders/trucks/window/UITruckVideoAdButton.h"

#include <cmath>

#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"

namespace game {

COMPONENT(UITruckVideoAdButton)

void UITruckVideoAdButton::SetTimeSkipText(float seconds) {
    Caption()->SetParameters({std::to_string(std::lround(std::ceil(seconds / 60)))});
}

}  // namespace game
