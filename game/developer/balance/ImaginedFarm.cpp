/*
 * Runs conditions as Lua expressions, once aliases are replaced; a function without a registered
 * answer returns infinity, so comparisons such as "at least 5" pass.
 */
#include "game/developer/balance/ImaginedFarm.h"

#include <spdlog/fmt/fmt.h>

#include "engine/core/Errors.h"
#include "engine/core/Strings.h"

namespace game {

ImaginedFarm::ImaginedFarm(const DB& configuration) : _configuration(configuration), _script({.Instructions = 0}) {
    // A large number passes for "yes", too.
    _script.Run("setmetatable(_G, {__index = function() return function() return math.huge end end})", "plenty");
}

bool ImaginedFarm::Holds(std::string_view condition) {
    const std::string text = _configuration.ReplaceAliases(condition);
    try {
        // `not not` turns whatever the expression yields into a plain boolean.
        return Trim(text).empty() || _script.IsTrue(fmt::format("not not ({})", text), "condition");
    } catch (const ContentError&) {
        return true;
    }
}

}  // namespace game
