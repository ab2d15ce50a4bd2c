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
    /// Raises nothing.
    void SetValue(float value);

    /// The player has moved it.
    Event<float> OnValueChanged;
    /// And has let go.
    Event<> OnReleased;

private:
    void Created() override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& /*event*/) override {}
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& /*event*/) override {}

    /// Below 0 and above 1 beyond the ends.
    float ShareAt(Vec2 pixel) const;

    float _value = 0;
    OptionalRef<Graphic> _fill;
    Ref<Node> _knob;
    std::optional<float> _grip;  // from the knob's middle to the finger, while it is held

    BOOST_DESCRIBE_CLASS(UISlider, (Component), (), (), (_value, _fill, _knob))
};

}  // namespace game
