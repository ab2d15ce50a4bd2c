#pragma once

#include <vector>

#include "game/Game.h"

namespace cfg {
struct Item;
}

namespace game::Storage {

/// The goods that take room, as the window lists them: what the lesson on selling is about, then the largest stock
/// first.
std::vector<const cfg::Item*> InOrderOfShelves();

/// All of the amount or nothing. The coins are the player's at once; their counter waits for the caller's flight.
bool TrySell(const cfg::Item& item, int amount);

}  // namespace game::Storage
