/*
 * Draws a look over the panel's area, cut short on the right by `FillAmount`; changing the look
 * invalidates the layout.
 */
#include "engine/ui/paint/Panel.h"

#include <spdlog/spdlog.h>

#include "engine/scene/ComponentClass.h"

namespace engine {

COMPONENT(Panel)

void Panel::SetLook(Asset<Look> look) {
    _look = std::move(look);
    InvalidateLayout();
}

void Panel::SetLook(std::string_view name) {
    try {
        if (!_look || _look->Name != name)
            SetLook(ParseAs<Asset<Look>>(name));
    } catch (const ContentError& error) {
        spdlog::error(Problem("look", error.what()));
    }
}

void Panel::Paint(Painter& painter, const PaintState& state) {
    if (!_look || !(FillAmount > 0))
        return;
    Rect area = state.Area;
    // With 200 pixels, a share of 0.1 and a `SmallestFill` of 30, it is 30 wide, not 20.
    if (FillAmount < 1)
        area.Max.x = std::min(area.Min.x + std::max(area.Size().x * FillAmount, _look->SmallestFill), area.Max.x);
    _look->Paint(painter, area);
}

}  // namespace engine
