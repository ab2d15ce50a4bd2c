#include "game/economy/storage/StorageOffers.h"

#include "game/configuration/documents/Items.h"
#include "game/core/EventAggregator.h"
#include "game/core/time/TimeManager.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/LevelManager.h"
#include "game/economy/spending/UIWindowResourcesSpendBuild.h"
#include "game/economy/storage/UIWindowInventoryUpgradeOffer.h"
#include "game/interface/UIManager.h"
#include "game/interface/display/UIHelper.h"
#include "game/interface/overlays/WindowsRootController.h"

namespace game {

void StorageOffers::Initialize(PlayerState& /*state*/) {
    EventAggregator::instance->OnNotEnoughStorageShow.Add(this, &StorageOffers::HandleNotEnoughStorageShow);
}

void StorageOffers::OfferUpgrade(Callback<> onUpgraded) {
    InventoryManager& inventory = *InventoryManager::instance;
    if (!inventory.HasNextUpgrade())
        return UIHelper::ShowInventoryAtMaxLevelUI();
    const auto pay = [&inventory, onUpgraded](UIWindowResourcesSpendBuild* popup) {
        if (!inventory.TryUpgradeInventory())
            return UIHelper::ShowNotEnoughResourcesUI();
        // The popup's own `Close` would count as giving up.
        UIManager::instance->DeactivatePopup(popup);
        onUpgraded();
    };
    ShowResourcesBuy({&inventory, pay});
}

void StorageOffers::ShowResourcesBuy(Callback<UIWindowResourcesSpendBuild*> onClick) {
    const Ref popup = UIManager::instance->ActivatePopup<UIWindowResourcesSpendBuild>();
    if (!popup)
        return;
    InventoryManager& inventory = *InventoryManager::instance;
    const auto giveUp = [&inventory] {
        if (!inventory.CanTake(inventory.GetUpgradePrice()))
            EventAggregator::instance->HandlePurchaseGivenUp(PrevWindow::Inventory);
    };
    const int upgradedSpace = inventory.TotalSpace() + inventory.GetUpgradeData().StackSize;
    popup->SetContent({.Cost = {.Price = ItemPileState::Create(inventory.GetUpgradePrice())},
                       .OnYesClick = {popup, [popup, onClick] { onClick(popup); }},
                       .OnManuallyClose = {&inventory, giveUp},
                       .Label = "Menu_inventory_upgrade_resources_title",
                       .ButtonLocale = "Menu_inventory_upgrade_resources_button",
                       .Description = "Menu_inventory_upgrade_resources_desc",
                       .Values = {{"upgrade_value", std::to_string(upgradedSpace)}},
                       .BigText = true,
                       .WindowName = "StorageUpgrade"});
}

// Every second time that the storage is too full, a larger one is offered; but not in a lesson, whose locks would leave
// the offer without an answer.
void StorageOffers::HandleNotEnoughStorageShow() {
    const UIManager& windows = *UIManager::instance;
    const LevelManager& levels = *LevelManager::instance;
    if (++_notEnoughStorageShowCounter < 2 || levels.IsCelebrating() || !windows.Initialized() ||
        windows.WindowsRoot->IsOpenTransition() || windows.CoversPopups() || windows.IsClickDisabled(nullptr))
        return;
    _notEnoughStorageShowCounter = 0;
    if (InventoryManager::instance->HasNextUpgrade() && !windows.IsTop<UIWindowInventoryUpgradeOffer>()) {
        TimeManager::instance->SkipFramesCall(
            this, 1, [] { UIManager::instance->ActivatePopup<UIWindowInventoryUpgradeOffer>(); }, true);
    }
}

}  // namespace game
