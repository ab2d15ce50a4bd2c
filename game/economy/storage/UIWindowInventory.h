#pragma once

#include <vector>

#include "game/economy/storage/UIInventoryItemSlot.h"
#include "game/interface/controls/lists/UIScrollList.h"
#include "game/interface/overlays/UIWindowBase.h"

namespace cfg {
struct Item;
}

namespace game {

class UIButton;
class UIProgressBar;
class UIWindowSaleFromInventory;

/// The storage: a slot for each kind of goods, how full it is, and the way to a larger one. A tap on a slot offers to
/// sell from it.
class UIWindowInventory : public UIWindowBase {
public:
    Ref<UIWindowSaleFromInventory> SaleWindow;

    /// The slot that shows the item. Null if it isn't in view.
    UIInventoryItemSlot* GetSlot(const cfg::Item& item) const;
    void ScrollToItem(const cfg::Item& item);
    void SetScrollActive(bool isActive) { _scrollList->SetScrollActive(isActive); }
    UIButton* UpgradeButton() const { return _upgradeButton; }

private:
    void Initialize() override;
    void Opened() override;
    void HandleDeactivationStarted() override;

    void RefreshContent();
    void UpdateFillProgress();
    void UpdateItems();
    void ButtonUpgradeClicked();

    Ref<UIProgressBar> _inventoryFillProgressBar;
    Ref<UIScrollList> _scrollList;
    Ref<UIButton> _upgradeButton;
    Ref<Node> _emptyNote;
    /// The entries of the list, in the order of the slots.
    std::vector<Own<InventoryItemData>> _items;

    BOOST_DESCRIBE_CLASS(UIWindowInventory, (UIWindowBase), (SaleWindow), (),
                         (_inventoryFillProgressBar, _scrollList, _upgradeButton, _emptyNote))
};

}  // namespace game
