#pragma once

#include <optional>
#include <vector>

#include "engine/core/Callback.h"
#include "game/economy/items/UIItemTooltip.h"
#include "game/economy/items/UIResourceItem.h"
#include "game/economy/spending/Purchase.h"
#include "game/interface/overlays/UIPopupBase.h"

namespace game {

/// Offers several things for one price. Goods go into the storage; whoever offers an animal, a truck or the like hands
/// it over when it is paid. `OfferMissing` opens the popup for what is missing of a price.
class UIWindowResourcesBuy : public UIPopupBase {
public:
    using ResourceType = game::ResourceType;

    /// Whether a good waits in some building to be collected. The production hands this in.
    static inline std::function<bool(std::string_view item)> LiesReady = [](std::string_view) { return false; };

    // Callbacks for one purchase. Set them after `SetContent`, which drops those of the purchase before.

    /// If set, pays and hands over in place of `InventoryManager::TryBuy`. It returns false if the player has too
    /// little.
    std::function<bool()> TryBuy;
    /// The price of which the things are missing. If set, the popup goes on offering only what is: a pack from the bank
    /// may bring some of it. Once it has brought all, the popup closes.
    std::vector<ItemPileState> WholePrice;
    /// Called with true as soon as the things are paid, or with false if the popup closes unpaid.
    Callback<bool> OnTransactionCompleted;
    /// Called after `OnTransactionCompleted` with the same, when the popup is no longer on top.
    Callback<bool> OnFinished;

    /// Shows the things and their price. Without a `customPrice`, they cost the gems that the configuration asks for
    /// each.
    void SetContent(std::vector<GameDataItemWrapper> purchaseItems, ResourceType resourceType, PrevWindow openFrom,
                    std::optional<ItemPileState> customPrice = {}, Callback<const std::string&> customFindAction = {});
    void SetContent(const std::vector<ItemPileState>& purchaseItems, ResourceType resourceType, PrevWindow openFrom,
                    std::optional<ItemPileState> customPrice = {}, Callback<const std::string&> customFindAction = {});

    /// The gems that all the things cost, whatever the custom price says.
    ItemPileState GetPrice() const;
    UIButton* YesButton() const { return _yesButton; }
    void HandleOkClick();

    void HandleDeactivationStarted() override;

private:
    void Initialize() override;
    void Opened() override;
    void FrameUpdate(float deltaTime) override;
    void ShowThings();
    void ShowPrice();
    void ShowTexts();
    void ShowPopup(UIResourceItem* view);
    /// The first of the goods that the player only has to fetch. Null for none.
    const GameDataItemWrapper* FirstReady() const;
    void FindReady();
    void LeadToBank() const;

    Ref<UIButton> _yesButton, _findButton;
    Ref<Text> _costCaption, _description, _title;
    Ref<Image> _costIcon;
    Ref<UIItemTooltip> _popup;
    std::vector<Ref<UIResourceItem>> _items;

    Purchase _purchase;
    PrevWindow _openFrom = PrevWindow::MainScreen;
    Callback<const std::string&> _customFindCallback;
    bool _isBought = false;
    bool _isStale = false;

    BOOST_DESCRIBE_CLASS(UIWindowResourcesBuy, (UIPopupBase), (), (),
                         (_yesButton, _findButton, _costCaption, _description, _title, _costIcon, _popup, _items))
};

}  // namespace game
