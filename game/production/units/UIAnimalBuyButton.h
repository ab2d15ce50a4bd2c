#pragma once

#include "game/interface/controls/buttons/UIButton.h"

namespace engine {
class Image;
}

namespace game {

/// The button that buys one more cell or animal, or upgrades an animal.
class UIAnimalBuyButton : public UIButton {
public:
    // Each of these two shows one face of the button in place of the other, and gives the image that the caller fills.
    Image& ShowBuyContent();
    Image& ShowUpgradeContent();

private:
    Ref<Node> _buyContent, _upgradeContent;
    Ref<Image> _buyIcon, _upgradeIcon;

    BOOST_DESCRIBE_CLASS(UIAnimalBuyButton, (UIButton), (), (), (_buyContent, _upgradeContent, _buyIcon, _upgradeIcon))
};

}  // namespace game
