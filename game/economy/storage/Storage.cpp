#include "game/economy/storage/Storage.h"

#include <algorithm>

#include "game/configuration/DB.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Lessons.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/player/ItemPileState.h"

namespace game::Storage {

std::vector<const cfg::Item*> InOrderOfShelves() {
    const InventoryManager& inventory = *InventoryManager::instance;
    const cfg::Item* taught = DB::instance->GameData.TutorialSell().SellItem;
    std::vector<const cfg::Item*> items = inventory.GetFilteredItems(false);
    std::ranges::stable_sort(items, {},
                             [&](const cfg::Item* item) { return std::pair(item == taught, inventory.Count(*item)); });
    std::ranges::reverse(items);
    return items;
}

bool TrySell(const cfg::Item& item, int amount) {
    InventoryManager& inventory = *InventoryManager::instance;
    if (amount < 1 || !inventory.Take(item, amount))
        return false;
    const cfg::Item& coins = InventoryManager::SoftCurrency();
    const int price = item.SalePrice * amount;
    inventory.Put(coins, price, false);
    EventAggregator::instance->HandleGetReward({{coins.Id, price}}, CurrencySource::InventorySell, item.Id);
    return true;
}

}  // namespace game::Storage
