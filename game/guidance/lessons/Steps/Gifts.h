#pragma once

#include <vector>

#include "game/economy/InventoryManager.h"

namespace game {

/// A lesson never asks for what the player cannot pay. Only the shortfall is given, so a restart earns nothing.
template <class Pile>
void GiveWhatIsMissing(const std::vector<Pile>& price) {
    InventoryManager& inventory = *InventoryManager::instance;
    for (const ItemPileState& pile : inventory.GetMissingResources(price))
        inventory.Put(pile.ItemName, pile.Count);
}

/// Where the player is short of a pile, he gets all of it, and so keeps what he had.
template <class Pile>
void TreatTo(const std::vector<Pile>& price) {
    InventoryManager& inventory = *InventoryManager::instance;
    for (const ItemPileState& missing : inventory.GetMissingResources(price))
        inventory.Put(missing.ItemName, missing.Count + inventory.Count(missing.ItemName));
}

}  // namespace game
