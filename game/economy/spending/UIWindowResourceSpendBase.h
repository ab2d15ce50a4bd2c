#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "game/economy/items/UIItemTooltip.h"
#include "game/economy/spending/UICostItem.h"
#include "game/interface/overlays/UIPopupBase.h"
#include "game/player/ItemPileState.h"

namespace game {

/// A value for a text with gaps. The gaps are filled in order; the name is only for the reader.
struct OptionalParam {
    std::string Name, Value;
};

/// The finished houses that a town must have. Whoever asks for them knows how many stand, and where to get more.
struct HousesNeeded {
    int Count = 0;
    std::function<int()> Built;
    Callback<> Find;
};

struct SpendCost {
    std::vector<ItemPileState> Price;
    /// Items that the player must have, but doesn't pay.
    std::vector<ItemPileState> Requirement;
    HousesNeeded Houses;
};

/// A popup that shows a cost and helps to whatever is missing of it. It takes nothing itself: once all is there it
/// calls its opener, who pays and closes it. Its template uses "UI/Spending/Costs".
class UIWindowResourceSpendBase : public UIPopupBase {
public:
    /// Explains what raises the town's rating, when that is too low. `ShopManager` sets it.
    static inline std::function<void()> ShowRatingHint;

    /// Fills the popup for one opening. `onManuallyClose` is called if the player gives up.
    void SetupCost(SpendCost cost, Callback<> onSpendClick, Callback<> onManuallyClose = {});
    virtual void SetLocaleParameters(const std::vector<OptionalParam>& values);
    /// Sets the title by its key. An empty key hides the title.
    virtual void SetLabel(std::string_view label);
    virtual UIButton* AcceptButton() const { return _yesButton; }

    void HandleSpendClick();
    void RefreshCostItems();

    /// Closes the popup as the player does, who thereby gives up.
    void Close() override;
    // Two ways to close the popup without giving up: the cost is paid, or the player goes elsewhere for it.
    void CloseSpend();
    void CloseOnPaid() { CloseSpend(); }

    void HandleDeactivationStarted() override;

protected:
    /// An override calls its base.
    void Initialize() override;
    void Opened() override;

    Ref<Text> _label;
    Ref<UIButton> _yesButton;
    Ref<Node> _itemsParent;
    OptionalRef<Text> _upgradeValue;
    /// Raised after each payment. The subscriptions outlast an opening, unlike the opener's callbacks.
    Event<> _onSpendClickPersistent;

private:
    void SetUpCostItems();
    bool RequirementCheck() const;
    bool IsAllowed() const;
    bool CanSpend() const;
    void Spend();
    void Refuse();
    void OfferToBuy(const std::vector<ItemPileState>& price);
    void HandleResourceItemBuyClick(UICostItem* row);
    void HandleResourcesBought();
    void ShowPopup(UIResourceItem* view);

    Ref<UIItemTooltip> _popup;
    std::vector<Ref<UICostItem>> _items;

    SpendCost _cost;
    Callback<> _onSpendClick, _onManuallyClose;
    bool _isSpending = false;

    BOOST_DESCRIBE_CLASS(UIWindowResourceSpendBase, (UIPopupBase), (),
                         (_label, _yesButton, _itemsParent, _upgradeValue), (_popup, _items))
};

}  // namespace game
