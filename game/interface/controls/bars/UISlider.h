#pragma once

#include "engine/input/Pointer.h"
#include "engine/ui/Graphic.h"
#include "game/Game.h"

namespace game {

/// A value from 0 to 1 that the player sets by dragging the knob or by pressing beside it:
/// `<Use template="UI/Controls/Slider" size="400 90" value="0.5"/>`. The knob travels over its parent's width.
class UISlider : public Component, public PressHandler, public DragHandler {
public:
    float Value() const { return _value; }
    /// Moves the knob without raising an event.
    void SetValue(float value);

    /// Raised when the player moves the knob.
    Event<float> OnValueChanged;
    /// Raised when the player lets go of the knob.
    Event<> OnReleased;

private:
    void Created() override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& /*event*/) override {}
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& /*event*/) override {}

    /// The value that belongs to a pixel. Below 0 or above 1 for a pixel beyond the ends.
    float ShareAt(Vec2 pixel) const;

    float _value = 0;
    OptionalRef<Graphic> _fill;
    Ref<Node> _knob;
    std::optional<float> _grip;  // from the knob's middle to the finger, while it is held

    BOOST_DESCRIBE_CLASS(UISlider, (Component), (), (), (_value, _fill, _knob))
};

}  // namespace game
