#include "game/economy/storage/UIWindowInventory.h"

#include <algorithm>

#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/storage/Storage.h"
#include "game/economy/storage/StorageOffers.h"
#include "game/economy/storage/UIWindowSaleFromInventory.h"
#include "game/interface/controls/bars/UIProgressBar.h"
#include "game/interface/controls/buttons/UIButton.h"

namespace game {

COMPONENT(UIWindowInventory)

void UIWindowInventory::Initialize() {
    UIWindowBase::Initialize();
    _upgradeButton->OnClick.Add(this, &UIWindowInventory::ButtonUpgradeClicked);
    _scrollList->OnScrollMoved.Add(this, [this] { SaleWindow->Hide(); });
}

void UIWindowInventory::Opened() {
    EventAggregator::instance->OnInventoryItemsChanged.Add(WhileOpen(), [this] {
        if (IsShowing())
            RefreshContent();
    });
    _items.clear();
    RefreshContent();
}

void UIWindowInventory::HandleDeactivationStarted() {
    UIWindowBase::HandleDeactivationStarted();
    SaleWindow->Hide();
}

void UIWindowInventory::RefreshContent() {
    UpdateFillProgress();
    UpdateItems();
}

void UIWindowInventory::UpdateFillProgress() {
    const InventoryManager& inventory = *InventoryManager::instance;
    _inventoryFillProgressBar->SetProgress(static_cast<float>(inventory.UsedSpace()),
                                           static_cast<float>(inventory.TotalSpace()));
    _upgradeButton->SetTerm(inventory.HasNextUpgrade() ? "Menu_inventory_upgrade_button"
                                                       : "Menu_inventory_upgrade_button_max_level");
    _upgradeButton->SetVisualEnabled(inventory.HasNextUpgrade());
}

/// While only counts change, the slots stay where the player's finger has found them.
void UIWindowInventory::UpdateItems() {
    const std::vector<const cfg::Item*> stored = Storage::InOrderOfShelves();
    const bool rebuild =
        !std::ranges::is_permutation(_items, stored, {}, [](const auto& entry) { return entry->Item; });
    if (rebuild) {
        SaleWindow->Hide();
        _items.clear();
        for (const cfg::Item* item : stored)
            _items.push_back(Make<InventoryItemData>(item));
    }
    _scrollList->SetContent(_items, rebuild);
    _emptyNote->SetActive(_items.empty());
}

UIInventoryItemSlot* UIWindowInventory::GetSlot(const cfg::Item& item) const {
    for (ScrollListItem* view : _scrollList->ActiveElements()) {
        if (auto* slot = dynamic_cast<UIInventoryItemSlot*>(view); slot && slot->Data() == &item)
            return slot;
    }
    return nullptr;
}

void UIWindowInventory::ScrollToItem(const cfg::Item& item) {
    const auto entry = std::ranges::find(_items, &item, [](const auto& each) { return each->Item; });
    if (entry != _items.end())
        _scrollList->ScrollToData(entry->Get(), false);
}

void UIWindowInventory::ButtonUpgradeClicked() {
    StorageOffers::OfferUpgrade({this, [this] { UpdateFillProgress(); }});
}

}  // namespace game
