#pragma once

#include "game/interface/tooltips/UITooltipBase.h"

namespace cfg {
struct Item;
}

namespace engine {
class Text;
}

namespace game {

class UIButton;
class UIInventoryItemSlot;
class UIMultiIcon;

/// The bubble at a slot of the storage in which the player picks an amount and sells it.
class UIWindowSaleFromInventory : public UIItemPopup {
public:
    bool CloseOnMissclick = true;

    /// Opens the bubble at a slot, with half of the stock picked. While the bubble is seen for the same goods this does
    /// nothing, so that a second tap on the slot closes it.
    void Show(UIInventoryItemSlot* slot);
    /// Changes the amount that is picked, which stays between 1 and the stock.
    void ChangeCount(int delta);
    UIButton* SaleButton() const { return _saleButton; }

private:
    void Initialize() override;
    void Update(float deltaTime) override;
    std::optional<Pop> GetPop(bool showing) const override;
    void ListenMissclicks(float deltaTime) override;
    void UpdatePosition() override;

    void UpdateHoldChangeCount(float deltaTime);
    void OnSaleButtonClick();

    Ref<Text> _titleText, _descriptionText, _itemsCount, _itemPrice;
    Ref<UIMultiIcon> _itemIcon;
    Ref<UIButton> _reduceButton, _increaseButton, _saleButton;
    /// Seconds between the steps while plus or minus is held.
    float _changeCountCooldownTime = 0.5f;

    const cfg::Item* _itemData = nullptr;
    int _currentItemsCount = 1;
    float _changeCountCooldownLeft = 0;
    bool _holdChangeCountIsActive = false;

    BOOST_DESCRIBE_CLASS(UIWindowSaleFromInventory, (UIItemPopup), (CloseOnMissclick), (),
                         (_titleText, _descriptionText, _itemsCount, _itemPrice, _itemIcon, _reduceButton,
                          _increaseButton, _saleButton, _changeCountCooldownTime))
};

}  // namespace game
