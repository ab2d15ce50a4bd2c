/*
 * Hands one flag to the busy sign and to the bodies below the node, and does so only when the flag
 * changes.
 */
#include "game/farm/visuals/ShadedView.h"

#include "engine/draw/visuals/Body.h"
#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(ShadedView)

void ShadedView::UpdateShade(bool shade) {
    if (std::exchange(_shade, shade) == shade)
        return;
    if (_busySign)
        _busySign->SetActive(shade);
    Refresh();
}

// Writes the flag without asking whether it changed, because bodies added since the last change
// haven't received it.
void ShadedView::Refresh() {
    for (Body* body : GetNode()->GetAllBelow<Body>(Search::All))
        body->Shaded = _shade;
}

}  // namespace game
