#include "game/interface/controls/buttons/UIToggleGroupElement.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/interface/controls/Sprites.h"

namespace game {

COMPONENT(UIToggleGroupElement)

void UIToggleGroupElement::Initialize() {
    UIButton::Initialize();
    IsSelected = false;
    IsEnabled = true;
}

void UIToggleGroupElement::PointerClicked() {
    if (IsSelected)
        return;
    PlaySound();
    ChangeState(true);
}

void UIToggleGroupElement::ChangeState(bool selected) {
    IsSelected = selected;
    SetShown(_checkMarkImage, selected);
    if (IsSpriteSwapAvailable())
        ShowSprite(_targetImage, selected ? _selectedSprite : _normalSprite);
    if (_swapSpriteColor && _targetImage)
        _targetImage->SetColor(selected ? _selectedSpriteColor : _normalSpriteColor);
    if (_swapTextColor && _text)
        _text->Ink = selected ? _selectedTextColor : _normalTextColor;
    if (_swapPosition)
        RectFrame::Of(this).SetAnchoredPosition(selected ? _selectedPosition : _normalPosition);
}

void UIToggleGroupElement::SetToggleEnabled(bool isEnabled) {
    IsEnabled = ReceiveClicks = isEnabled;
    SetTransparent(isEnabled);
}

void UIToggleGroupElement::SetText(std::string_view text) {
    if (_text)
        _text->SetText(text);
}

bool UIToggleGroupElement::IsSpriteSwapAvailable() const {
    return !_normalSprite.empty() && !_selectedSprite.empty() && !IsRadioButtonModeAvailable();
}

}  // namespace game
