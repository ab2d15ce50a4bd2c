#pragma once

#include <string>
#include <vector>

#include "engine/core/Describe.h"
#include "game/Game.h"

namespace cfg {
struct Item;
struct ItemPile;
struct RequestOrderPile;
}  // namespace cfg

namespace game {

BOOST_DEFINE_ENUM_CLASS(ItemPileType, Items, Heroes, SceneObjects);

/// A saved amount of an item, a hero or a scene object.
struct ItemPileState {
    std::string ItemName;
    int Count = 0;
    ItemPileType Type = ItemPileType::Items;

    static ItemPileState Create(const cfg::ItemPile& pile);
    static ItemPileState Create(const cfg::RequestOrderPile& pile);
    static std::vector<ItemPileState> Create(const std::vector<cfg::ItemPile>& piles);
    static std::vector<ItemPileState> Create(const std::vector<cfg::RequestOrderPile>& piles);

    /// The item's document. Null where the configuration has none of that name.
    const cfg::Item* Item() const;

    bool operator==(const ItemPileState&) const = default;
};
BOOST_DESCRIBE_STRUCT(ItemPileState, (), (Count, ItemName, Type))

namespace ItemPileUtils {

// These two add a pile to a list, and give the pile in which it ended up: one of the same thing, if the list has it, or
// else a new one.
ItemPileState& AddRewardToPileList(std::vector<ItemPileState>& list, const ItemPileState& pileToAdd);
ItemPileState& AddRewardToPileList(std::vector<ItemPileState>& list, const cfg::ItemPile& pileToAdd);

}  // namespace ItemPileUtils
}  // namespace game
