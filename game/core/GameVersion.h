#pragma once

#include <string_view>
#include <vector>

namespace game {

/// The version of this game: numbers with dots between them. The server is told it, and each save is stamped with it.
constexpr std::string_view GameVersion = "0.1.0";

/// The numbers of a version, which compare as the versions do. Empty for a text that is no version.
std::vector<int> NumbersOfVersion(std::string_view version);

}  // namespace game
