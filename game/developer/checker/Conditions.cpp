/*
 * Checks conditions and scripts in two steps: the script engine compiles the text, then a regular
 * expression picks the names out of it. A name must be called and must exist among the script's
 * functions; a quoted first argument is then compared with the documents, lessons or contests its
 * function asks about. Everything wrong goes to the ContentChecker given at construction, which is
 * held by reference and must outlive the check. The text is read but not run, so arguments that
 * are not quoted are not looked up.
 */
#include "game/developer/checker/Conditions.h"

#include <algorithm>
#include <regex>

#include "engine/core/Errors.h"
#include "engine/core/Strings.h"
#include "game/community/leaderboards/LocalLeaderboard.h"
#include "game/network/Wire.h"
#include "game/scripting/LuaRegistrator.h"
#include "game/tutorial/TutorialSequence.h"

namespace game {
namespace {

using enum cfg::DocumentType;

/// Functions whose first argument is the id of a document.
constexpr std::pair<std::string_view, cfg::DocumentType> DocumentArguments[] = {
    {"arcCompleted", NarrativeArc},
    {"count", Item},
    {"hasHero", Hero},
    {"have_building", SceneObject},
    {"haveDrop", Item},
    {"haveSkill", Item},
    {"heroWants", Item},
    {"questCompleted", Quest},
};

// Their first argument is looked up among the registered lessons, which are no documents and so
// have no place in the table above.
constexpr std::string_view LessonArguments[] = {"startTutorial", "tutorialSequenceCompleted", "tutorCompleteSequence"};

}  // namespace

// The functions must be in the script before the first check, because NeedNames looks for them in
// its table _G.
ConditionCheck::ConditionCheck(ContentChecker& check) : _check(check) {
    LuaRegistrator::RegisterFunctions(_script);
}

void ConditionCheck::Need(const ContentChecker::Place& place, const std::string& condition) {
    try {
        // A blank condition is allowed, though it would be no valid expression.
        if (!Trim(condition).empty())
            _script.CheckExpression(condition, "condition");
        // Reached only if the text compiles; otherwise the exception skips it, and the compile
        // error is the only report.
        NeedNames(place, condition);
    } catch (const ContentError& error) {
        _check.Report(place, fmt::format("\"{}\" does not compile: {}", Trim(condition), error.what()));
    }
}

void ConditionCheck::NeedScript(const ContentChecker::Place& place, const std::string& script) {
    try {
        // Compiled as statements rather than as one expression, and with no exception for blank
        // text.
        _script.Check(script, "execute");
        NeedNames(place, script);
    } catch (const ContentError& error) {
        _check.Report(place, error.what());
    }
}

void ConditionCheck::NeedNames(const ContentChecker::Place& place, const std::string& script) {
    // Quoted texts, members, numbers and the language's own words are passed over. A call may begin with a quoted text.
    static const std::regex words(
        R"~('[^']*'|"[^"]*"|[.:]\s*\w+|\b\d\w*|\b(?:and|or|not|true|false|nil|if|then|else|end)\b)~"
        R"~(|([A-Za-z_]\w*)(\s*\(\s*(?:'([^']*)'|"([^"]*)")?)?)~");
    // In "level('player') > 5" the first match has the name level and the argument player, and the
    // second is 5 without a name. The alternatives to pass over come first, since the first one
    // that fits wins; their word boundaries keep "order" from being read as "or".
    for (std::sregex_iterator match(script.begin(), script.end(), words), end; match != end; ++match) {
        const std::string name = (*match)[1];
        if (name.empty())
            continue;
        // The second group is the opening bracket. Without it the name is not called, and as
        // aliases are already replaced, nothing else can give it a meaning.
        if (!(*match)[2].matched)
            _check.Report(place, fmt::format("'{}' is no alias, and no function that is called", name));
        else if (!_script.IsTrue(fmt::format("_G['{}'] ~= nil", name), "condition"))
            _check.Report(place, fmt::format("scripts have no function '{}'", name));
        else if ((*match)[3].matched || (*match)[4].matched)
            NeedArgument(place, name, (*match)[3].matched ? (*match)[3] : (*match)[4]);
    }
}

void ConditionCheck::NeedArgument(const ContentChecker::Place& place, std::string_view function,
                                  const std::string& argument) {
    // A function that is in no table and in no test below takes any argument.
    for (const auto& [asking, type] : DocumentArguments) {
        if (asking == function)
            _check.NeedDocument(place, type, argument);
    }
    if (std::ranges::count(LessonArguments, function) > 0)
        _check.Expect(LessonRegistrator::Find(argument), place, fmt::format("there is no lesson '{}'", argument));
    if (function == "ordersCount")
        _check.Expect(argument == "created" || argument == "completed", place,
                      fmt::format("orders are created or completed, not '{}'", argument));
    if (function == "level")
        _check.Expect(argument == "player", place, fmt::format("'{}' has no level, only the player has", argument));
    if (function == "leaderboardActive")
        _check.Expect(IsContest(argument), place, fmt::format("there is no contest '{}'", argument));
}

bool IsContest(std::string_view id) {
    const std::optional<ContentFile> file = Files::Find("server/leaderboards.json");
    // A missing file counts as an empty list, so only the empty id and the tutorial's contest
    // pass. A file that does not parse gives a value that is no array, and then every id passes.
    const auto boards = Wire::Json::parse(file ? file->Read() : "[]", nullptr, /*allow_exceptions=*/false,
                                          /*ignore_comments=*/true);
    return id.empty() || id == LocalLeaderboard::TutorialLeaderboardId || !boards.is_array() ||
           std::ranges::any_of(boards, [&](const Wire::Json& board) { return Wire::Member(board, "id") == id; });
}

}  // namespace game
