#pragma once

#include "game/player/ItemPileState.h"
#include "game/player/TimerState.h"
#include "game/player/state/Records.h"

// What the player has and has reached.

namespace game {

struct InventoryState {
    IdMap<int> Inventory;
    int InventoryLevel = 1;  ///< rises with each enlargement of the storage
    IdMap<int> NewWorkerItems;

    /// How many of the item the player has: 0 for one without an entry.
    int Count(std::string_view itemId) const {
        const auto found = Inventory.find(itemId);
        return found != Inventory.end() ? found->second : 0;
    }
};
BOOST_DESCRIBE_STRUCT(InventoryState, (), (Inventory, InventoryLevel, NewWorkerItems))

struct LevelManagerState {
    int64_t Experience = 0;  ///< gained since the present level began
    int Level = 1;
    int OwedRewards = 0;  ///< how many of the last levels have not given their rewards yet
};
BOOST_DESCRIBE_STRUCT(LevelManagerState, (), (Experience, Level, OwedRewards))

struct ShopState {
    std::vector<ItemPileState> RequestItems;
    bool RequestInProgress = false;
    bool RequestIsReady = false;
    TimerState Timer;
};
BOOST_DESCRIBE_STRUCT(ShopState, (), (RequestItems, RequestInProgress, RequestIsReady, Timer))

struct ShownByLevelItem {
    std::string Id;
    int Level = 0;
};
BOOST_DESCRIBE_STRUCT(ShownByLevelItem, (), (Id, Level))

struct UnlockState {
    std::vector<ShownByLevelItem> ShownByLevelItems;
    std::vector<std::string> ShownByRequirementItems;
    std::vector<std::string> UnlockedItems;
    IdMap<int> AnalyticsCounters;
    IdMap<int> MiniGamesData;
};
BOOST_DESCRIBE_STRUCT(UnlockState, (),
                      (ShownByLevelItems, ShownByRequirementItems, UnlockedItems, AnalyticsCounters, MiniGamesData))

struct BuildingsState {
    int CommunalCapacity = 0;
    int CommunalCount = 0;
};
BOOST_DESCRIBE_STRUCT(BuildingsState, (), (CommunalCapacity, CommunalCount))

struct SkinState {
    IdSet UnlockedSkins;
    IdSet NewUnlock;
};
BOOST_DESCRIBE_STRUCT(SkinState, (), (UnlockedSkins, NewUnlock))

struct RewardManagerState {
    IdMap<DateTime> FreeTimestamps;  ///< when each free option was taken last
};
BOOST_DESCRIBE_STRUCT(RewardManagerState, (), (FreeTimestamps))

}  // namespace game
