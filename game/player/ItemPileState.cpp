#include "game/player/ItemPileState.h"

#include "game/configuration/documents/Items.h"

namespace game {

ItemPileState ItemPileState::Create(const cfg::ItemPile& pile) {
    return {pile.Item.Id, pile.Count};
}

ItemPileState& ItemPileUtils::AddRewardToPileList(std::vector<ItemPileState>& list, const ItemPileState& pileToAdd) {
    for (ItemPileState& pile : list) {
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
