#pragma once

#include <string_view>
#include <vector>

namespace game {

/// Numbers with dots between them. The server is told it, and saves are stamped with it.
constexpr std::string_view GameVersion = "0.1.0";

/// Compare as the versions do. Empty for a text that is no version.
std::vector<int> NumbersOfVersion(std::string_view version);

}  // namespace game
