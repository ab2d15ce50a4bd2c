/*
 * Shows a food with its stock and lets the player drag it only while the storage holds a whole
 * pile. SetContent sets the food, and from then on the count follows the inventory.
 */
#include "game/production/spare/UIFoodIcon.h"

#include "engine/scene/ComponentClass.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/documents/Items.h"
#include "game/core/EventAggregator.h"
#include "game/core/texts/GroupDigits.h"
#include "game/economy/InventoryManager.h"
#include "game/interface/display/UIHelper.h"

namespace game {

COMPONENT(UIFoodIcon)

void UIFoodIcon::Created() {
    FarmDragAndDropableBase::Created();
    EventAggregator::instance->OnInventoryItemsChanged.Add(this, &UIFoodIcon::UpdateCount);
    OnDragBegan.Add(this, [this] {
        // The count is hidden while the icon is being dragged.
        _countBack->SetActive(false);
        OnFoodIconStartDrag.Raise();
    });
    OnDragEnded.Add(this, [this] {
        _countBack->SetActive(true);
        OnFoodIconEndDrag.Raise();
    });
}

void UIFoodIcon::SetContent(const cfg::ItemPile& food, Callback<> onNotEnoughFood) {
    _foodPile = &food;
    _handleNotEnoughFood = std::move(onNotEnoughFood);
    _icon->SetPicture(GetIconPath(*food.Item));
    UpdateCount();
}

void UIFoodIcon::OnBeginDrag(const PointerEvent& event) {
    // For a pile of 5, a stock of 4 refuses the drag: the base is never told of it, so none of its
    // drag handling starts.
    if (_foodPile && InventoryManager::instance->Count(*_foodPile->Item) >= _foodPile->Count)
        return FarmDragAndDropableBase::OnBeginDrag(event);
    UIHelper::ShowNotEnoughResourcesUI();
    _handleNotEnoughFood();
}

void UIFoodIcon::UpdateCount() {
    // The inventory can change before a food is set.
    if (_foodPile)
        _countText->SetText(GroupDigits(InventoryManager::instance->Count(*_foodPile->Item)));
}

}  // namespace game
