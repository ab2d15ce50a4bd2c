#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/guidance/hints/TutorialHintBase.h"

namespace game {

/// Watches the farm for one hint of the settings, and keeps a `TutorialHintBase` for each place to which it applies.
class TutorialHintChecker {
public:
    /// A place where work waits.
    struct Occasion {
        /// What "show me" is to look for.
        std::string Target;
        /// If there is a building, only its worker tells of the work.
        ProductionObjectBase* Building = nullptr;
    };
    using Search = std::vector<Occasion> (*)();

    /// Empty for a hint of a type for which there is nothing to look for.
    static std::optional<TutorialHintChecker> Create(const cfg::TutorialHint& data);

    /// Withdraws the hints whose work is done, and adds new ones. With `forceActivate` the new ones are due at once.
    void Check(bool forceActivate);
    const std::vector<Own<TutorialHintBase>>& Hints() const { return _hints; }

private:
    TutorialHintChecker(const cfg::TutorialHint& data, Search search) : _data(&data), _search(search) {}

    const cfg::TutorialHint* _data;
    Search _search;
    std::vector<Own<TutorialHintBase>> _hints;
};

}  // namespace game
