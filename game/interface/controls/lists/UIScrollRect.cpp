#include "game/interface/controls/lists/UIScrollRect.h"

#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(UIScrollRect)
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
