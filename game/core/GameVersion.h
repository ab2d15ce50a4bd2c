#pragma once

#include <string_view>

namespace game {

/// Numbers with dots between them. The server is told it, and saves are stamped with it.
constexpr std::string_view GameVersion = "0.1.0";

}  // namespace game
