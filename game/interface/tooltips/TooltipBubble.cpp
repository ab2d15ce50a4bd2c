#include "game/interface/tooltips/TooltipBubble.h"

#include <algorithm>

#include "engine/draw/Screen.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectFrame.h"
#include "engine/ui/layout/Layout.h"

namespace game {
namespace {

constexpr float TailLength = 26;
/// From a corner to the middle of the tail: closer, the edge is not straight.
constexpr float TailMargin = 62;
constexpr float ScreenMargin = 16;

}  // namespace

COMPONENT(TooltipBubble)

void TooltipBubble::Stand(float distance, bool above) {
    LayOutNow(GetNode());
    RectFrame& frame = RectFrame::Of(this);
    const Vec2 size = frame.Size(), place(GetNode()->Parent()->Position());
    const Vec2 reach = Screen::Size() / 2.0f / Canvas::RootAbove(GetNode())->PixelsPerUnit() - ScreenMargin;
    const float gap = distance + TailLength;
    const bool hasRoomAbove = place.y + gap + size.y <= reach.y, hasRoomBelow = place.y - gap - size.y >= -reach.y;
    const bool isAbove = hasRoomAbove == hasRoomBelow ? above : hasRoomAbove;

    const float freePlay = std::max(reach.x - size.x / 2, 0.0f), tailPlay = std::max(size.x / 2 - TailMargin, 0.0f);
    const float tail = std::clamp(place.x - std::clamp(place.x, -freePlay, freePlay), -tailPlay, tailPlay);
    // Its pivot is at the tail, so that it grows out of that.
    frame.SetPivot({0.5f + tail / size.x, isAbove ? 0 : 1});
    frame.SetAnchoredPosition({0, isAbove ? gap : -gap});
    _lowerTail->SetActive(isAbove);
    _upperTail->SetActive(!isAbove);
    for (Node* each : {_lowerTail.Get(), _upperTail.Get()})
        RectFrame::Of(each).SetAnchoredPosition({tail, RectFrame::Of(each).AnchoredPosition().y});
}

}  // namespace game
