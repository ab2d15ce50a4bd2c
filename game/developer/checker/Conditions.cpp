#include "game/developer/checker/Conditions.h"

#include <regex>

#include "engine/core/Errors.h"
#include "engine/core/Strings.h"
#include "game/scripting/LuaRegistrator.h"

namespace game {
namespace {

/// The global names that stand before a bracket, outside of quotes.
std::vector<std::string> FunctionsCalledIn(const std::string& expression) {
    static const std::regex quotedOrCalled(R"('[^']*'|"[^"]*"|[.:]\s*\w+|\b(?:and|or|not)\b|([A-Za-z_]\w*)\s*\()");
    std::vector<std::string> names;
    for (std::sregex_iterator match(expression.begin(), expression.end(), quotedOrCalled), end; match != end; ++match) {
        if ((*match)[1].matched)
            names.push_back((*match)[1]);
    }
    return names;
}

}  // namespace

ConditionCheck::ConditionCheck(ContentChecker& check) : _check(check) {
    LuaRegistrator::RegisterFunctions(_script);
}

void ConditionCheck::Need(const ContentChecker::Place& place, const std::string& condition) {
    try {
        if (!Trim(condition).empty())
            _script.CheckExpression(condition, "condition");
        for (const std::string& name : FunctionsCalledIn(condition)) {
            _check.Expect(_script.IsTrue(fmt::format("_G['{}'] ~= nil", name), "condition"), place,
                          fmt::format("scripts have no function '{}'", name));
        }
    } catch (const ContentError& error) {
        _check.Report(place, fmt::format("\"{}\" does not compile: {}", Trim(condition), error.what()));
    }
}

}  // namespace game
