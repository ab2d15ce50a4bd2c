#pragma once

#include <string_view>

#include "game/core/BaseManager.h"

namespace game {

/// While one of a few early quests runs, marks the building that it asks for in the shop, and the display.
class PseudoQuestManager : public BaseManager<PseudoQuestManager> {
public:
    /// Marks what that quest asks for. Any other quest, or an empty id, takes the marks away.
    void UpdateTarget(std::string_view questId);

    /// The id of the building that is marked. Empty for none.
    std::string_view CurrentTarget() const { return _currentTarget; }
    bool HasTarget() const { return !_currentTarget.empty(); }
    bool NeedShowNotify(std::string_view building) const;
    /// Whether the journal's button is marked, whatever its badge would say.
    bool ShowNewQuestsNotify() const;

private:
    std::string_view _currentTarget;
};

}  // namespace game
