#include "game/core/GameVersion.h"

#include "engine/core/Parse.h"

namespace game {

std::vector<int> NumbersOfVersion(std::string_view version) {
    std::vector<int> numbers;
    for (const std::string_view part : engine::Split(version, ".")) {
        const std::optional<int> number = engine::NumberIn<int>(part);
        if (!number || *number < 0)
            return {};
        numbers.push_back(*number);
    }
    return numbers;
}

}  // namespace game
