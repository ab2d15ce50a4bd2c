#pragma once

#include "game/economy/InventoryManager.h"
#include "game/fair/FairManager.h"

namespace tests {

/// Opens the start screen of a fair game, whatever the day and with a ticket on the house. The game loads in the next
/// frames.
inline void StartFairGame(const std::string& id) {
    using namespace game;
    FairManager& fair = *FairManager::instance;
    if (!fair.IsGameActivated(id))
        fair.UnlockFutureGame(id);
    if (fair.TrySelectGame(id) != FairResult::Done)
        throw std::runtime_error("the fair has no game " + id);
    InventoryManager::instance->Put(InventoryManager::FairTicket(), FairManager::GamePrice());
    fair.Start();
}

}  // namespace tests
