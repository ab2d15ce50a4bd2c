#include "game/farm/shop/ShopManager.h"

#include "game/analytics/AnalyticsManager.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Shop.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/farm/scene/ObjectCounts.h"

namespace game {

const cfg::ItemPile* ShopManager::GetCurrentPrice(const cfg::ShopItem& shopItem) {
    if (shopItem.Price.empty())
        return nullptr;
    const size_t built = shopItem.SceneObject ? ObjectCounts::CountWithEvolve(*shopItem.SceneObject, false) : 0;
    return &shopItem.Price[std::min(built, shopItem.Price.size() - 1)];
}

bool ShopManager::IsEnoughMoney(const cfg::ShopItem& shopItem) {
    const cfg::ItemPile* price = GetCurrentPrice(shopItem);
    return price && InventoryManager::instance->CanTake(*price);
}

bool ShopManager::TryBuy(const cfg::ShopItem& shopItem) {
    const cfg::ItemPile* price = GetCurrentPrice(shopItem);
    if (!price || !InventoryManager::instance->Take(*price))
        return false;
    AnalyticsManager::instance->SpendCurrency(price->Item.Id, CurrencySource::BuyBuilding, shopItem.SceneObject.Id,
                                              price->Count);
    EventAggregator::instance->HandleShopItemBuy(&shopItem);
    return true;
}

}  // namespace game
