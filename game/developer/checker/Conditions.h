#pragma once

#include "engine/script/Script.h"
#include "game/configuration/ContentChecker.h"

namespace game {

/// Expects conditions and scripts to compile, and to name only what is there: functions, and what those ask about.
class ConditionCheck {
public:
    explicit ConditionCheck(ContentChecker& check);

    /// Aliases are already replaced.
    void Need(const ContentChecker::Place& place, const std::string& condition);
    void NeedScript(const ContentChecker::Place& place, const std::string& script);

private:
    void NeedNames(const ContentChecker::Place& place, const std::string& script);
    void NeedArgument(const ContentChecker::Place& place, std::string_view function, const std::string& argument);

    ContentChecker& _check;
    Script _script;
};

/// Whether there is such a contest on the server, or within the game. All are, while the server's list is broken.
bool IsContest(std::string_view id);

}  // namespace game
