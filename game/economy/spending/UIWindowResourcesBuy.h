#pragma once

#include <optional>
#include <vector>

#include "engine/core/Callback.h"
#include "game/economy/items/UIItemTooltip.h"
#include "game/economy/items/UIResourceItem.h"
#include "game/economy/spending/Purchase.h"
#include "game/interface/overlays/UIPopupBase.h"

namespace game {

/// Sells several things for one price. Goods go into the storage; an animal, a truck and the like are the opener's to
/// hand over. For what is missing of a price, `OfferMissing` opens it.
class UIWindowResourcesBuy : public UIPopupBase {
public:
    using ResourceType = game::ResourceType;

    // Set after `SetContent`; each comes once.

    /// Pays, reports and hands over in place of the popup, or answers that it is too dear.
    std::function<bool()> TryBuy;
    /// True as soon as it is paid, false if the popup closes unpaid.
    Callback<bool> OnTransactionCompleted;
    /// After that, when the popup is no longer on top.
    Callback<> OnFinished;

    /// Without a `customPrice`, each thing costs its gems.
    void SetContent(std::vector<GameDataItemWrapper> purchaseItems, ResourceType resourceType, PrevWindow openFrom,
                    std::optional<ItemPileState> customPrice = {}, Callback<const std::string&> customFindAction = {});
    void SetContent(const std::vector<ItemPileState>& purchaseItems, ResourceType resourceType, PrevWindow openFrom,
                    std::optional<ItemPileState> customPrice = {}, Callback<const std::string&> customFindAction = {});

    /// The gems for all its things, whatever the custom price.
    ItemPileState GetPrice() const;
    UIButton* YesButton() const { return _yesButton; }
    void HandleOkClick();

    void HandleDeactivationStarted() override;

private:
    void Initialize() override;
    void Opened() override;
    void ShowPrice();
    void ShowTexts();
    void ShowPopup(UIResourceItem* view);
    void LeadToBank() const;

    Ref<UIButton> _yesButton;
    Ref<Text> _costCaption, _description, _title;
    Ref<Image> _costIcon;
    Ref<UIItemTooltip> _popup;
    std::vector<Ref<UIResourceItem>> _items;

    Purchase _purchase;
    PrevWindow _openFrom = PrevWindow::MainScreen;
    Callback<const std::string&> _customFindCallback;
    bool _isBought = false;

    BOOST_DESCRIBE_CLASS(UIWindowResourcesBuy, (UIPopupBase), (), (),
                         (_yesButton, _costCaption, _description, _title, _costIcon, _popup, _items))
};

}  // namespace game
