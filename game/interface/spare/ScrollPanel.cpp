#include "game/interface/spare/ScrollPanel.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/scroll/ScrollBar.h"

namespace game {

COMPONENT(ScrollPanel)

void ScrollPanel::Update(float /*deltaTime*/) {
    const bool scrollsX = AutoHorizontal ? Range().x > 0 : ScrollsX;
    const bool scrollsY = AutoVertical ? Range().y > 0 : ScrollsY;
    // Content that has shrunk goes back to its start while it still can.
    if ((ScrollsX && !scrollsX) || (ScrollsY && !scrollsY))
        SetScrolled(Scrolled());
    ScrollsX = scrollsX;
    ScrollsY = scrollsY;
}

}  // namespace game
