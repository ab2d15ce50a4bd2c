#pragma once

#include <vector>

#include "game/economy/InventoryManager.h"
#include "game/tutorial/TutorialSequence.h"

namespace game {

/// Gives the player what he lacks of a price, so that a lesson never asks for what he cannot pay. A restart of the
/// lesson earns nothing.
template <class Pile>
void GiveWhatIsMissing(const std::vector<Pile>& price) {
    InventoryManager& inventory = *InventoryManager::instance;
    for (const ItemPileState& pile : inventory.GetMissingResources(price))
        inventory.Put(pile.ItemName, pile.Count);
}

/// Gives the player the whole of each pile of a price that he cannot pay, so that he keeps what he had.
template <class Pile>
void TreatTo(const std::vector<Pile>& price) {
    InventoryManager& inventory = *InventoryManager::instance;
    for (const ItemPileState& missing : inventory.GetMissingResources(price))
        inventory.Put(missing.ItemName, missing.Count + inventory.Count(missing.ItemName));
}

/// Until the lesson stops, the storage refuses nothing: the player could not make room while all else is locked.
inline void TakeAllIn(TutorialSequence& lesson) {
    lesson.Override(InventoryManager::instance.Get(), InventoryManager::instance->IsNeverFull, true);
}

}  // namespace game
