#include "game/interface/controls/bars/UISlider.h"

#include "engine/input/Pick.h"
#include "engine/scene/ComponentClass.h"
#include "game/interface/controls/Sprites.h"

namespace game {

COMPONENT(UISlider)

void UISlider::Created() {
    HitArea::EnsureOn(GetNode());
    SetValue(_value);
}

void UISlider::SetValue(float value) {
    _value = std::clamp(value, 0.0f, 1.0f);
    if (_fill)
        SetFillAmount(*_fill, _value);
    if (_knob)
        RectFrame::Of(_knob).SetAnchors(Anchors::At({_value, 0.5f}));
}

void UISlider::OnPointerDown(const PointerEvent& event) {
    if (!_knob || !MayClick(*GetNode()))
        return;
    _grip = RectFrame::Of(_knob).ContainsPixel(event.Position) ? ShareAt(event.Position) - _value : 0;
    OnDrag(event);
}

void UISlider::OnPointerUp(const PointerEvent& /*event*/) {
    if (std::exchange(_grip, std::nullopt))
        OnReleased.Raise();
}

void UISlider::OnDrag(const PointerEvent& event) {
    if (!_grip)
        return;
    const float before = _value;
    SetValue(ShareAt(event.Position) - *_grip);
    if (_value != before)
        OnValueChanged.Raise(_value);
}

float UISlider::ShareAt(Vec2 pixel) const {
    const RectFrame& way = RectFrame::Of(_knob->Parent());
    return (way.ScreenToLocal(pixel).x - way.Area().Min.x) / std::max(way.Width(), 1.0f);
}

}  // namespace game
