/*
 * Fills one line of a price or reward with its icon and count, and notes whether the storage
 * covers the pile.
 */
#include "game/economy/items/UIRequestRewardItem.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/core/texts/GroupDigits.h"
#include "game/economy/InventoryManager.h"
#include "game/interface/controls/UIMultiIcon.h"

namespace game {

COMPONENT(UIRequestRewardItem)

void UIRequestRewardItem::SetContent(const ItemPileState& pile, bool showCurrentAmount) {
    const int held = InventoryManager::instance->Count(pile.ItemName);
    // A snapshot: when the stock changes later, only another SetContent updates this.
    _hasEnough = held >= pile.Count;
    _icon->SetContent(pile.Item(), 1);
    Count->SetText(GroupDigits(pile.Count) + (showCurrentAmount ? "/" + GroupDigits(held) : ""));
}

}  // namespace game
