#pragma once

#include "engine/core/LinkTo.h"
#include "game/interface/controls/buttons/UIButton.h"

namespace game {

/// One choice of a `UIToggleGroup`. It shows that it is selected by a check mark or else by another sprite, and by any
/// of the swaps that its template switches on.
class UIToggleGroupElement : public UIButton {
public:
    bool IsSelected = false;
    /// Whether the player can choose it. `ReceiveClicks` always says the same.
    bool IsEnabled = false;

    void ChangeState(bool selected);
    void SetToggleEnabled(bool isEnabled);
    void SetText(std::string_view text);

    bool IsRadioButtonModeAvailable() const { return _checkMarkImage != nullptr; }
    bool IsSpriteSwapAvailable() const;

protected:
    void Initialize() override;
    void PointerClicked() override;

private:
    OptionalRef<Graphic> _checkMarkImage, _targetImage;
    OptionalRef<Text> _text;
    LinkTo<Graphic> _normalSprite, _selectedSprite;
    bool _swapSpriteColor = false, _swapTextColor = false, _swapPosition = false;
    Color _normalSpriteColor, _selectedSpriteColor{0.5f, 0.5f, 0.5f, 1};
    Color _normalTextColor, _selectedTextColor{0.5f, 0.5f, 0.5f, 1};
    Vec2 _normalPosition{0}, _selectedPosition{0};

    BOOST_DESCRIBE_CLASS(UIToggleGroupElement, (UIButton), (), (),
                         (_checkMarkImage, _targetImage, _text, _normalSprite, _selectedSprite, _swapSpriteColor,
                          _swapTextColor, _swapPosition, _normalSpriteColor, _selectedSpriteColor, _normalTextColor,
                          _selectedTextColor, _normalPosition, _selectedPosition))
};

}  // namespace game
