/*
 * Works out how much of an order the inventory covers, and which boxes of a truck are in use,
 * filled or ready to fill. The counts of boxes rest on CurrentBoxCount(), which goes by the
 * requested piles until the truck has arrived and by the reward piles after that.
 */
#include "game/player/state/OrderStates.h"

#include <algorithm>

#include "game/core/utils/Sequences.h"
#include "game/player/state/EconomyStates.h"

namespace game {

float RequestState::GetProgress(const InventoryState& inventory) const {
    int64_t held = 0, asked = 0;
    for (const ItemPileState& pile : RequestItems) {
        // Each pile is capped at what it asks, so a surplus of one item can't make up for another:
        // asked 4 and 6, held 10 and 3 gives (4 + 3) / 10 = 0.7.
        held += std::min(inventory.Count(pile.ItemName), pile.Count);
        asked += pile.Count;
    }
    return asked > 0 ? static_cast<float>(held) / static_cast<float>(asked) : 1;
}

void RequestSlot::SetWaiting(float seconds) {
    Request.Reset();
    timerUntilNext.SetTarget(seconds);
}

int SalesTruckState::CurrentBoxCount() const {
    if (!CurrentRequest)
        return 0;
    const auto& piles = Status == SalesStatus::Arrived ? CurrentRequest->RewardItems : CurrentRequest->RequestItems;
    return std::min(static_cast<int>(piles.size()), MaxBoxCount);
}

int SalesTruckState::CountFilledBoxes() const {
    // Flags past the current count are left out; the cap in CurrentBoxCount() keeps the end within
    // the array.
    return static_cast<int>(std::count(FilledBoxes.begin(), FilledBoxes.begin() + CurrentBoxCount(), true));
}

bool SalesTruckState::IsBoxEmpty(int index) const {
    return index < 0 || index >= CurrentBoxCount() || !FilledBoxes[index];
}

const ItemPileState* SalesTruckState::GetRequestPile(int index) const {
    return CurrentRequest ? ElementAt(CurrentRequest->RequestItems, index) : nullptr;
}

const ItemPileState* SalesTruckState::GetRewardPile(int index) const {
    return CurrentRequest ? ElementAt(CurrentRequest->RewardItems, index) : nullptr;
}

std::optional<int> SalesTruckState::GetRequestExp(int index) const {
    const int* experience = CurrentRequest ? ElementAt(CurrentRequest->RequestExps, index) : nullptr;
    return experience ? std::optional(*experience) : std::nullopt;
}

bool SalesTruckState::CanFillBox(int index, const InventoryState& inventory) const {
    const ItemPileState* pile = GetRequestPile(index);
    // The index limit matters for an order with more piles than boxes, where the pile exists but
    // FilledBoxes has no entry.
    return pile && index < MaxBoxCount && !FilledBoxes[index] && inventory.Count(pile->ItemName) >= pile->Count;
}

int SalesTruckState::GetNext(const InventoryState& inventory) const {
    int index = CurrentBoxCount() - 1;
    while (index >= 0 && !CanFillBox(index, inventory))
        --index;
    return index;
}

bool SalesTruckState::CanFillOneBox(const InventoryState& inventory) const {
    return Status == SalesStatus::Waiting && GetNext(inventory) >= 0;
}

}  // namespace game
