#include "game/production/units/UIAnimalBuyButton.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"

namespace game {

COMPONENT(UIAnimalBuyButton)

Image& UIAnimalBuyButton::ShowBuyContent() {
    _buyContent->SetActive(true);
    _upgradeContent->SetActive(false);
    return *_buyIcon;
}

Image& UIAnimalBuyButton::ShowUpgradeContent() {
    _buyContent->SetActive(false);
    _upgradeContent->SetActive(true);
    return *_upgradeIcon;
}

}  // namespace game
