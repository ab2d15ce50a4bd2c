#pragma once

#include "engine/script/Script.h"
#include "game/configuration/ContentChecker.h"

namespace game {

/// Expects conditions to compile, and to call only functions that scripts have.
class ConditionCheck {
public:
    explicit ConditionCheck(ContentChecker& check);

    /// Aliases are already replaced.
    void Need(const ContentChecker::Place& place, const std::string& condition);

private:
    ContentChecker& _check;
    Script _script;
};

}  // namespace game
