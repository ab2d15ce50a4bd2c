#pragma once

#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/core/EventPayloads.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/overlays/UIPopupBase.h"

namespace game {

/// One thing that an upgrade brings: a new skin, more speed, or more of the product.
class UIAnimalBonusItem : public UIBase {
public:
    void SetContent(std::string_view icon, std::string_view title, std::vector<std::string> parameters = {});

private:
    Ref<Image> _mainIcon;
    Ref<Text> _title;

    BOOST_DESCRIBE_CLASS(UIAnimalBonusItem, (UIBase), (), (), (_mainIcon, _title))
};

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
