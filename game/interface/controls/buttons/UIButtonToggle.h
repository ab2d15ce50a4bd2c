#pragma once

#include "engine/motion/Tween.h"
#include "game/interface/controls/buttons/UIButton.h"

namespace game {

/// A button that is on or off, and shows one of two graphics for that.
class UIButtonToggle : public UIButton {
public:
    /// The state of the button. Changing it here shows nothing and tells nobody.
    bool IsOn = false;
    /// Raised at a click, before `OnClick`.
    Event<bool> OnStateChanged;

    /// Shows the state and raises the event, also if the state is the same as before.
    void SetState(bool isOn);
    /// Shows a state without raising the event, as for a stored setting.
    virtual void GraphicalSelect(bool isOn);

protected:
    void Initialize() override;
    void PointerClicked() override;

private:
    Ref<Graphic> _activeImage;
    OptionalRef<Graphic> _inactiveImage;

    BOOST_DESCRIBE_CLASS(UIButtonToggle, (UIButton), (IsOn), (), (_activeImage, _inactiveImage))
};

/// A switch whose knob slides to the right for on: `<Use template="UI/Controls/Switch" is-on="true"/>`.
class UISwitch : public UIButtonToggle {
public:
    void GraphicalSelect(bool isOn) override;

private:
    void PointerClicked() override;
    void MoveKnob(float share);

    Ref<Node> _knob;
    RunningTween _slide;

    BOOST_DESCRIBE_CLASS(UISwitch, (UIButtonToggle), (), (), (_knob))
};

}  // namespace game
