/*
 * Enters itself in its node's RectFrame and makes that frame's cached reach be worked out anew
 * whenever clipping starts or stops.
 */
#include "engine/ui/ClipArea.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/RectFrame.h"

namespace engine {

COMPONENT(ClipArea)

void ClipArea::Created() {
    RectFrame::Of(this)._clip = this;
}

void ClipArea::Enabled() {
    RectFrame::Of(this).InvalidateReach();
}

void ClipArea::Disabled() {
    if (RectFrame* frame = RectFrame::Find(GetNode()))
        frame->InvalidateReach();
}

}  // namespace engine
