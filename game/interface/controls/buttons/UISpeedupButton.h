#pragma once

#include "game/interface/controls/buttons/UIButton.h"

namespace game {

/// Shows the price of finishing something now, or in place of caption and price that it is free:
/// `<Use template="UI/Controls/SpeedupButton" term="Button_speedup"/>`.
class UISpeedupButton : public UIButton {
public:
    /// Shows the price. A price below 1 reads "free".
    void SetPrice(int price);
    void SetCurrencyIcon(std::string_view icon);

private:
    Ref<Image> _currencyImage;
    Ref<Text> _priceText, _freeText;

    BOOST_DESCRIBE_CLASS(UISpeedupButton, (UIButton), (), (), (_currencyImage, _priceText, _freeText))
};

}  // namespace game
