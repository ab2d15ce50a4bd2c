#include "tests/support/Templates.h"

#include <algorithm>
#include <filesystem>

#include "game/core/Content.h"

namespace tests {

std::vector<std::string> TemplatesIn(const std::string& folder) {
    std::vector<std::string> names;
    for (const auto& file : std::filesystem::directory_iterator(game::HomeFolder() / "content/UI" / folder)) {
        if (file.path().extension() == ".xml")
            names.push_back(file.path().stem().string());
    }
    std::ranges::sort(names);
    return names;
}

}  // namespace tests
