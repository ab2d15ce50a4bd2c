#pragma once

#include <set>
#include <string>

#include "game/player/PlayerState.h"

namespace tests {

/// A state in which no saved member has its default, no list is empty, and every class with a type tag occurs.
/// `undescribed` gets each field of those records that their descriptions leave out, as "Record::Field".
game::PlayerState FullState(std::set<std::string>* undescribed = nullptr);

}  // namespace tests
