#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/guidance/hints/TutorialHintBase.h"

namespace game {

/// Watches the farm for one configured hint, and keeps a `TutorialHintBase` for each place at which it applies.
class TutorialHintChecker {
public:
    /// Work that waits.
    struct Occasion {
        std::string Target;                        ///< as the hint's finder reads it
        ProductionObjectBase* Building = nullptr;  ///< whose worker alone tells of it
    };
    using Search = std::vector<Occasion> (*)();

    /// None for a hint whose type names nothing to look for.
    static std::optional<TutorialHintChecker> Create(const cfg::TutorialHint& data);

    /// Withdraws the hints whose work is done, and adds new ones. With `forceActivate` those are due at once.
    void Check(bool forceActivate);
    const std::vector<Own<TutorialHintBase>>& Hints() const { return _hints; }

private:
    TutorialHintChecker(const cfg::TutorialHint& data, Search search) : _data(&data), _search(search) {}

    const cfg::TutorialHint* _data;
    Search _search;
    std::vector<Own<TutorialHintBase>> _hints;
};

}  // namespace game
