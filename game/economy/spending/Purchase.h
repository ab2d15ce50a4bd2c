#pragma once

#include <vector>

#include "game/economy/items/GameDataItemWrapper.h"
#include "game/economy/items/ResourceType.h"
#include "game/player/ItemPileState.h"

namespace game {

/// Things that are sold together for one price, by `InventoryManager::TryBuy`.
struct Purchase {
    std::vector<GameDataItemWrapper> Things;
    ResourceType Type = ResourceType::Undefined;
    ItemPileState Price;
};

enum class PurchaseResult { Bought, CannotPay };

}  // namespace game
