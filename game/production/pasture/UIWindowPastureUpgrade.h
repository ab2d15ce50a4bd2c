#pragma once

#include "game/core/EventPayloads.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/overlays/UIPopupBase.h"
#include "game/production/pasture/UIAnimalBonusItem.h"

namespace game {

/// Sells the next upgrade for one animal of a full pasture.
class UIWindowPastureUpgrade : public UIPopupBase {
public:
    /// The pasture must have an upgrade with a price.
    void SetContent(FarmPasture& pasture);
    UIButton* YesButton() const { return _yesButton; }

private:
    void Initialize() override;
    void HandleOkClick();

    Ref<UIButton> _yesButton;
    Ref<Text> _costCaption;
    Ref<Image> _costIcon;
    Ref<UIAnimalBonusItem> _colorBonus, _speedBonus, _multiDropBonus;

    Ref<FarmPasture> _pasture;

    BOOST_DESCRIBE_CLASS(UIWindowPastureUpgrade, (UIPopupBase), (), (),
                         (_yesButton, _costCaption, _costIcon, _colorBonus, _speedBonus, _multiDropBonus))
};

}  // namespace game
