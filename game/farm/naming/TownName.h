#pragma once

#include <string_view>

namespace game {

/// What became of a name that the player has given the town. Only `Named` has changed anything.
enum class NamingResult {
    Named,
    /// The name is blank, or the one that the town has.
    Unchanged,
    /// The name holds a word that nobody should read on a sign.
    Rude,
};

NamingResult TryNameTown(std::string_view name);

}  // namespace game
