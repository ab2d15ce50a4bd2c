/*
 * Explains why a condition doesn't hold, as a text key with parameters. Build replaces the
 * aliases, splits the condition at its outer "and"s and asks LuaExtension about one part after
 * another. The first part that fails decides the result: its wording selects one of the three
 * builders, which picks the level, building or arc out of the text.
 */
#include "game/scripting/RequirementStringBuilder.h"

#include <cctype>
#include <charconv>

#include "game/configuration/DB.h"
#include "game/configuration/documents/Quests.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/scripting/LuaExtension.h"

namespace game::RequirementStringBuilder {
namespace {

bool Has(std::string_view part, std::string_view text) {
    return part.find(text) != std::string_view::npos;
}

/// Leaves an "and" within a longer word ("island"), quotes or brackets: a piece of those is no condition.
std::vector<std::string_view> SplitAtAnd(std::string_view condition) {
    constexpr std::string_view And = "and";
    // An index past the end counts as no word, so an "and" that closes the condition is still
    // found.
    const auto isWordAt = [&](size_t index) {
        return index < condition.size() &&
               (std::isalnum(static_cast<unsigned char>(condition[index])) || condition[index] == '_');
    };
    std::vector<std::string_view> parts;
    size_t start = 0;
    int depth = 0;
    char quote = 0;
    for (size_t index = 0; index < condition.size(); ++index) {
        const char letter = condition[index];
        // Within quotes only the same quote mark matters, so brackets and "and" there change
        // nothing.
        if (quote) {
            quote = letter == quote ? 0 : quote;
        } else if (letter == '\'' || letter == '"') {
            quote = letter;
        } else if (letter == '(' || letter == ')') {
            depth += letter == '(' ? 1 : -1;
        } else if (depth == 0 && index > 0 && condition.substr(index).starts_with(And) && !isWordAt(index - 1) &&
                   !isWordAt(index + And.size())) {
            parts.push_back(condition.substr(start, index - start));
            start = index + And.size();
        }
    }
    // The rest after the last "and", or the whole condition if there was none. An empty condition
    // gives one empty part, which IsTrue lets pass.
    parts.push_back(condition.substr(start));
    return parts;
}

/// What stands in the first pair of quotes; empty without one.
std::string_view GetIdParam(std::string_view part) {
    // Without a quote `open` is npos and `open + 1` wraps to 0; the second search then finds
    // nothing either, and the result is empty.
    const size_t open = part.find('\''), close = part.find('\'', open + 1);
    return close == std::string_view::npos ? "" : part.substr(open + 1, close - open - 1);
}

/// The least level that the comparison lets pass; 0 where it has no number.
int GetDigitParams(std::string_view part) {
    int level = 0;
    const size_t digits = std::min(part.find_first_of("0123456789"), part.size());
    std::from_chars(part.data() + digits, part.data() + part.size(), level);
    // "> 4" gives 5, and ">= 5" gives 5 too.
    return Has(part, ">") && !Has(part, ">=") ? level + 1 : level;
}

BuildStringResult BuildForPlayerLevel(std::string_view part) {
    return {RequirementTypes::Level, "Menu_required_level_to_unlock_message", {std::to_string(GetDigitParams(part))}};
}

BuildStringResult BuildForSceneObject(std::string_view part) {
    BuildStringResult result{RequirementTypes::SceneObject, "required"};
    if (const std::string_view id = GetIdParam(part); !id.empty())
        result.Parameters = {LocalizationEngine::GetTerm(DB::instance->GameData.GetSceneObject(id).Name)};
    return result;
}

BuildStringResult BuildForNarrative(std::string_view part) {
    BuildStringResult result{RequirementTypes::Narrative, "Chapter_insufficient_description"};
    // Order counts from 0, so Order 2 is shown as "3". For an unknown arc the parameters stay
    // empty.
    if (const cfg::NarrativeArc* arc = DB::instance->GameData.FindNarrativeArc(GetIdParam(part)))
        result.Parameters = {std::to_string(arc->Order + 1)};
    return result;
}

}  // namespace

BuildStringResult Build(std::string_view expressionString) {
    // The parts are views into this string, so it has to outlive the loop. Aliases are replaced
    // before the split, so an "and" that comes from an alias separates parts as well.
    const std::string condition = DB::instance->ReplaceAliases(expressionString);
    for (const std::string_view part : SplitAtAnd(condition)) {
        if (LuaExtension::IsTrue(part))
            continue;
        // Cut off before the call, so that a number or ">" earlier in the part isn't read as the
        // level.
        if (const size_t level = part.find("level('player')"); level != std::string_view::npos)
            return BuildForPlayerLevel(part.substr(level));
        // The player's level is dealt with above, so "level('" here means a building's. A building
        // goes before an arc if a part names both, and a part that fits neither is also treated as
        // a building's.
        const bool isOfBuilding = Has(part, "level('") || Has(part, "have_building");
        return !isOfBuilding && Has(part, "arcCompleted") ? BuildForNarrative(part) : BuildForSceneObject(part);
    }
    return {};
}

}  // namespace game::RequirementStringBuilder
