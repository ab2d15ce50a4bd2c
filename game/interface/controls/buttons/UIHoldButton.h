#pragma once

#include "engine/core/Event.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

/// A surface that tells when it is pressed and when it is let go.
class UIHoldButton : public Component, public PressHandler {
public:
    Event<> OnHold, OnRelease;

    bool IsHolding() const { return _isHolding; }

private:
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void Disabled() override { _isHolding = false; }

    bool _isHolding = false;

    BOOST_DESCRIBE_CLASS(UIHoldButton, (Component), (), (), ())
};

}  // namespace game
