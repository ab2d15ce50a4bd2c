#include "game/core/GameVersion.h"

#include <charconv>

#include "engine/core/Parse.h"

namespace game {

std::vector<int> NumbersOfVersion(std::string_view version) {
    std::vector<int> numbers;
    for (const std::string_view part : engine::Split(version, ".")) {
        const char* const end = part.data() + part.size();
        int number = 0;
        if (const auto [stop, error] = std::from_chars(part.data(), end, number);
            error != std::errc() || stop != end || number < 0)
            return {};
        numbers.push_back(number);
    }
    return numbers;
}

}  // namespace game
