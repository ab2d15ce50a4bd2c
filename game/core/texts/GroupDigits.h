#pragma once

#include <string>

namespace game {

/// An amount as the player reads it: "12 450".
std::string GroupDigits(int amount);

}  // namespace game
