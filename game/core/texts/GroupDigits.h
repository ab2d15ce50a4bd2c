#pragma once

#include <string>

namespace game {

/// An amount with blanks between the thousands, as the player reads it: "12 450".
std::string GroupDigits(int amount);

}  // namespace game
