#pragma once

#include <string>
#include <vector>

namespace tests {

/// The names of the game's own templates that lie directly in that folder of the interface.
std::vector<std::string> TemplatesIn(const std::string& folder);

}  // namespace tests
