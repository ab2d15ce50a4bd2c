#include "game/core/NotYet.h"

#include <set>
#include <string>

#include <spdlog/spdlog.h>

namespace game {

void NotYet(std::string_view question) {
    static std::set<std::string, std::less<>> asked;
    if (!asked.contains(question))
        spdlog::info("Not built yet: {}", *asked.emplace(question).first);
}

}  // namespace game
