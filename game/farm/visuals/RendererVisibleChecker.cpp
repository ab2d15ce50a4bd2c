/*
 * Keeps a copy of whether the node's visual is on screen. The state is read once at creation, then
 * follows the visual's two events, each of which is passed on through `BecameVisible`.
 */
#include "game/farm/visuals/RendererVisibleChecker.h"

#include "engine/draw/visuals/Visual.h"
#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(RendererVisibleChecker)

void RendererVisibleChecker::Created() {
    Visual* visual = GetNode()->Get<Visual>();
    if (!visual)
        throw ContentError("{} has neither body nor sprite to watch", GetNode()->Path());
    // This first state raises no event, so a listener learns it from `IsVisible`.
    _isVisible = visual->IsOnScreen();
    visual->OnCameOnScreen.Add(this, [this] { SetVisible(true); });
    visual->OnLeftScreen.Add(this, [this] { SetVisible(false); });
}

void RendererVisibleChecker::SetVisible(bool isVisible) {
    _isVisible = isVisible;
    BecameVisible.Raise(isVisible);
}

}  // namespace game
