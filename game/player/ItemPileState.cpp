/*
 * Turns the item piles of the configuration into the piles that a save holds, and adds such piles
 * to a list. Both kinds of configured pile shrink to an item id and a count, and their type stays
 * `Items`.
 */
#include "game/player/ItemPileState.h"

#include "game/configuration/DB.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Orders.h"

namespace game {
namespace {

std::vector<ItemPileState> CreateEach(const auto& piles) {
    std::vector<ItemPileState> states;
    for (const auto& pile : piles)
        states.push_back(ItemPileState::Create(pile));
    return states;
}

}  // namespace

ItemPileState ItemPileState::Create(const cfg::ItemPile& pile) {
    return {pile.Item.Id, pile.Count};
}

// An order's pile reaches its item by two steps: the order item, then the item that it targets.
ItemPileState ItemPileState::Create(const cfg::RequestOrderPile& pile) {
    return {pile.OrderItem->TargetItem.Id, pile.Count};
}

std::vector<ItemPileState> ItemPileState::Create(const std::vector<cfg::ItemPile>& piles) {
    return CreateEach(piles);
}

std::vector<ItemPileState> ItemPileState::Create(const std::vector<cfg::RequestOrderPile>& piles) {
    return CreateEach(piles);
}

const cfg::Item* ItemPileState::Item() const {
    return DB::instance->GameData.FindItem(ItemName);
}

ItemPileState& ItemPileUtils::AddRewardToPileList(std::vector<ItemPileState>& list, const ItemPileState& pileToAdd) {
    for (ItemPileState& pile : list) {
        // Name and type must both match, so a hero and an item of one name stay apart. Adding 2 to
        // a pile of 3 leaves one pile of 5. The returned reference points into the list and is
        // lost once the list grows.
        if (pile.ItemName == pileToAdd.ItemName && pile.Type == pileToAdd.Type) {
            pile.Count += pileToAdd.Count;
            return pile;
        }
    }
    return list.emplace_back(pileToAdd);
}

ItemPileState& ItemPileUtils::AddRewardToPileList(std::vector<ItemPileState>& list, const cfg::ItemPile& pileToAdd) {
    return AddRewardToPileList(list, ItemPileState::Create(pileToAdd));
}

}  // namespace game
