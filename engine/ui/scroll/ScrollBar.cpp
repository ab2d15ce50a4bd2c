/*
 * Maps a scroll position to the place of a handle on its track, and back. Show stores the handle's
 * start and length as shares; a press finds its grip from them, and a drag takes that grip off the
 * pointer's share. Dragging only raises OnMoved: the handle moves once Show is called again.
 */
#include "engine/ui/scroll/ScrollBar.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Graphic.h"

namespace engine {

COMPONENT(ScrollBar)

void ScrollBar::Show(float position, float shareSeen) {
    constexpr float ShortestHandle = 48;
    const float track = std::max(RectFrame::Of(this).Size()[Direction()], ShortestHandle);
    // On a track of 480 a share of 0.02 becomes 48 / 480 = 0.1, and the start then runs from 0 to
    // 0.9.
    _handleLength = std::clamp(shareSeen, ShortestHandle / track, 1.0f);
    _handleStart = std::clamp(position, 0.0f, 1.0f) * (1 - _handleLength);
    if (!_handle)
        return;
    const float from = _handleStart, to = _handleStart + _handleLength;
    RectFrame::Of(_handle).SetAnchors(Direction() == Horizontal ? Anchors{{from, 0}, {to, 1}}
                                                                : Anchors{{0, 1 - to}, {1, 1 - from}});
}

void ScrollBar::Created() {
    HitArea::EnsureOn(GetNode());
}

void ScrollBar::OnPointerDown(const PointerEvent& event) {
    _grip = ShareAt(event.Position) - _handleStart;
    if (_grip >= 0 && _grip <= _handleLength)
        return;
    // Beside the handle, the press grips its middle: with a length of 0.2, a press at 0.7 raises
    // 0.6 / 0.8 = 0.75.
    _grip = _handleLength / 2;
    OnDrag(event);
}

void ScrollBar::OnDrag(const PointerEvent& event) {
    if (_handleLength < 1)
        OnMoved.Raise(InverseLerp(0, 1 - _handleLength, ShareAt(event.Position) - _grip));
}

int ScrollBar::Direction() const {
    const Vec2 size = RectFrame::Of(this).Size();
    return size.x > size.y ? Horizontal : Vertical;
}

float ScrollBar::ShareAt(Vec2 pixel) const {
    const RectFrame& frame = RectFrame::Of(this);
    const Vec2 point = frame.ScreenToLocal(pixel);
    const Rect track = frame.Area();
    return Direction() == Horizontal ? InverseLerp(track.Min.x, track.Max.x, point.x)
                                     : InverseLerp(track.Max.y, track.Min.y, point.y);
}

}  // namespace engine
