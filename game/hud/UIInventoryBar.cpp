#include "game/hud/UIInventoryBar.h"

#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(UIInventoryBar)

void UIInventoryBar::ShowSpace(int used, int capacity) {
    _bar->SetProgress(static_cast<float>(used), static_cast<float>(capacity));
}

}  // namespace game
