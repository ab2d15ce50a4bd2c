#include "game/interface/controls/buttons/UIButtonToggle.h"

#include "engine/scene/ComponentClass.h"
#include "game/interface/controls/Sprites.h"

namespace game {

COMPONENT(UIButtonToggle)
COMPONENT(UISwitch)

void UIButtonToggle::Initialize() {
    UIButton::Initialize();
    GraphicalSelect(IsOn);
}

void UIButtonToggle::PointerClicked() {
    PlaySound();
    SetState(!IsOn);
}

void UIButtonToggle::SetState(bool isOn) {
    GraphicalSelect(isOn);
    OnStateChanged.Raise(IsOn);
}

void UIButtonToggle::GraphicalSelect(bool isOn) {
    IsOn = isOn;
    SetShown(_activeImage, isOn);
    SetShown(_inactiveImage, !isOn);
}

void UISwitch::GraphicalSelect(bool isOn) {
    UIButtonToggle::GraphicalSelect(isOn);
    _slide.Stop();
    MoveKnob(isOn ? 1 : 0);
}

void UISwitch::PointerClicked() {
    constexpr float SlideSeconds = 0.12f;
    const float from = IsOn ? 1 : 0;
    UIButtonToggle::PointerClicked();
    _slide = Tween(this, from, IsOn ? 1 : 0, SlideSeconds, [this](float share) { MoveKnob(share); });
}

void UISwitch::MoveKnob(float share) {
    if (!_knob)
        return;
    RectFrame::Of(_knob).SetAnchors(Anchors::At({share, 0.5f}));
    RectFrame::Of(_knob).SetPivot({share, 0.5f});
}

}  // namespace game
