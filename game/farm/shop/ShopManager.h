#pragma once

#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"

namespace game {

/// Sells buildings.
class ShopManager : public BaseManager<ShopManager> {
public:
    /// That of the next copy. None for an entry without prices.
    static const cfg::ItemPile* GetCurrentPrice(const cfg::ShopItem& shopItem);
    static bool IsEnoughMoney(const cfg::ShopItem& shopItem);
    /// Takes the price. The farm calls it when the building is put down.
    static bool TryBuy(const cfg::ShopItem& shopItem);
};

}  // namespace game
