/*
 * Divides the safe rectangle by the screen size, so the anchors become fractions from 0 to 1.
 */
#include "engine/ui/SafeArea.h"

#include "engine/draw/Screen.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/RectFrame.h"

namespace engine {

COMPONENT(SafeArea)

void SafeArea::FollowScreen() {
    const Rect safe = Screen::SafeArea();
    RectFrame::Of(this).SetAnchors({safe.Min / Screen::Size(), safe.Max / Screen::Size()});
}

}  // namespace engine
