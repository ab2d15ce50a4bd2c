/*
 * Writes the facts about one recipe and keeps its stock figures current. SetContent writes what is
 * fixed for the recipe, while RefreshCounters writes what depends on the inventory: after
 * SetContent, on inventory changes and when the component is enabled.
 */
#include "game/production/recipes/RecipeFacts.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/documents/Production.h"
#include "game/core/EventAggregator.h"
#include "game/core/texts/GroupDigits.h"
#include "game/core/time/TimeUtils.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/items/FarmMixInfoSlot.h"
#include "game/interface/ShowCopies.h"

namespace game {
namespace {

/// A stack turns into its pile as it enters the storage.
int StockOf(const cfg::Item& product) {
    if (product.Type != cfg::ItemType::Stack)
        return InventoryManager::instance->Count(product);
    // A stack without a pile counts as 0.
    return product.StackPile ? InventoryManager::instance->Count(*product.StackPile->Item) : 0;
}

}  // namespace

COMPONENT(RecipeFacts)

void RecipeFacts::Created() {
    EventAggregator::instance->OnInventoryItemsChanged.Add(this, &RecipeFacts::RefreshCounters);
}

void RecipeFacts::SetContent(const cfg::Recipe& recipe, float workerTimeMod) {
    _data = &recipe;
    // A minimal time of 600 with a factor of 0.5 is captioned as 300.
    _time->SetText(
        TimeUtils::GetTimeCaption(static_cast<float>(recipe.MinimalProductionTime) * workerTimeMod, 2, true));
    _freeCaption->SetActive(recipe.Content.empty());
    ShowCopies(*_infoItemPrefab, *_recipeParent, ItemPileState::Create(recipe.Content));
    RefreshCounters();
}

void RecipeFacts::RefreshCounters() {
    // A hidden card skips the work and catches up through Enabled. Inventory changes may also come
    // before the first SetContent.
    if (!_data || !GetNode()->IsActiveInTree())
        return;
    const int stock = StockOf(*_data->Result);
    _inStock->SetText(GroupDigits(stock));
    if (_counter)
        _counter->SetActive(stock > 0);
    if (_readyIcon)
        _readyIcon->SetActive(InventoryManager::instance->IsRecipeItemsEnough(*_data));
}

}  // namespace game
