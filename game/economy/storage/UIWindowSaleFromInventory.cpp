#include "game/economy/storage/UIWindowSaleFromInventory.h"

#include <algorithm>

#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Presentation.h"
#include "game/core/texts/GroupDigits.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/storage/Storage.h"
#include "game/economy/storage/UIInventoryItemSlot.h"
#include "game/interface/controls/UIMultiIcon.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/flights/FlyAnimationsManager.h"

namespace game {

COMPONENT(UIWindowSaleFromInventory)

void UIWindowSaleFromInventory::Initialize() {
    UIItemPopup::Initialize();
    _saleButton->OnClick.Add(this, &UIWindowSaleFromInventory::OnSaleButtonClick);
    const auto stepWith = [this](UIButton& button, int step) {
        // Letting go after a hold is no further step.
        button.OnClick.Add(this, [this, step] { ChangeCount(_holdChangeCountIsActive ? 0 : step); });
    };
    stepWith(*_reduceButton, -1);
    stepWith(*_increaseButton, 1);
}

void UIWindowSaleFromInventory::Show(UIInventoryItemSlot* slot) {
    if (!slot || !slot->Data() || (IsVisible() && slot->Data() == _itemData))
        return;
    _itemData = slot->Data();
    _titleText->SetTerm(_itemData->Name);
    _descriptionText->SetTerm(_itemData->Description);
    _itemIcon->SetContent(_itemData, 1);
    _currentItemsCount = InventoryManager::instance->Count(*_itemData) / 2;
    ChangeCount(0);
    UIItemPopup::Show(slot);
}

void UIWindowSaleFromInventory::ChangeCount(int delta) {
    if (!_itemData)
        return;
    _currentItemsCount =
        std::min(std::max(_currentItemsCount + delta, 1), InventoryManager::instance->Count(*_itemData));
    _itemsCount->SetText("x" + GroupDigits(_currentItemsCount));
    _itemPrice->SetText(GroupDigits(_itemData->SalePrice * _currentItemsCount));
}

void UIWindowSaleFromInventory::Update(float deltaTime) {
    UIItemPopup::Update(deltaTime);
    UpdateHoldChangeCount(deltaTime);
}

void UIWindowSaleFromInventory::UpdateHoldChangeCount(float deltaTime) {
    _holdChangeCountIsActive = _reduceButton->IsLongTapActive || _increaseButton->IsLongTapActive;
    _changeCountCooldownLeft = _holdChangeCountIsActive ? _changeCountCooldownLeft - deltaTime : 0;
    if (!_holdChangeCountIsActive || _changeCountCooldownLeft > 0)
        return;
    _changeCountCooldownLeft = _changeCountCooldownTime;
    ChangeCount(_reduceButton->IsLongTapActive ? -1 : 1);
}

void UIWindowSaleFromInventory::OnSaleButtonClick() {
    if (Storage::TrySell(*_itemData, _currentItemsCount)) {
        FlyAnimationsManager::instance->RunAddCoinsAnimation(_saleButton->GetNode()->Position(), true,
                                                             {.Type = FlyTypes::WindowDrop, .Order = 10});
        FlyAnimationsManager::PlaySound();
    }
    Hide();
}

std::optional<UITooltipBase::Pop> UIWindowSaleFromInventory::GetPop(bool showing) const {
    const cfg::UiSettings& settings = DB::UiSettings();
    return showing ? Pop{0.5f, 0.5f, settings.PopupOpenScaleTime, settings.PopupOpenFadeTime}
                   : Pop{0.5f, 0.5f, settings.PopupCloseScaleTime, settings.PopupCloseFadeTime};
}

void UIWindowSaleFromInventory::ListenMissclicks(float /*deltaTime*/) {
    if (CloseOnMissclick && IsPressedBeside(GetNode()))
        Hide();
}

/// Towards the middle of the screen, and a little over its slot.
void UIWindowSaleFromInventory::UpdatePosition() {
    const Node& slot = *Source()->GetNode();
    PointAt(slot, 0.4f, slot.Position().y <= 0);
}

}  // namespace game
