#pragma once

#include <vector>

#include "game/Game.h"

namespace cfg {
struct Item;
}

namespace game::Storage {

/// The goods in the order of the storage window: first those that the lesson on selling is about, then by the size of
/// the stock.
std::vector<const cfg::Item*> InOrderOfShelves();

/// Sells all of the amount, or nothing if the player has less. The coins are the player's at once, but their counter
/// waits for a flight, which the caller starts.
bool TrySell(const cfg::Item& item, int amount);

}  // namespace game::Storage
