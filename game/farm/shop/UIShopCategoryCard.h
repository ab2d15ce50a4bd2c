#pragma once

#include "game/configuration/DB.h"
#include "game/interface/controls/buttons/UIButton.h"

namespace game {

class UINotify;

/// Leads to a page of the shop, and says how much is new there or can be built: a large card, or a tab.
class UIShopCategoryCard : public UIButton {
public:
    ShopPage Page = ShopPage::Later;
    Event<ShopPage> OnPageSwitch;

    void UpdateActiveItemsMarkers();
    /// Only a tab shows whether it is selected.
    void SetSelected(bool isSelected);

private:
    void Initialize() override;
    void Enabled() override;

    Ref<Image> _pageIcon;
    Ref<Text> _pageTitle;
    Ref<UINotify> _newNotify, _canBuildNotify, _questNotify;
    OptionalRef<Node> _selected;

    BOOST_DESCRIBE_CLASS(UIShopCategoryCard, (UIButton), (Page), (),
                         (_pageIcon, _pageTitle, _newNotify, _canBuildNotify, _questNotify, _selected))
};

}  // namespace game
