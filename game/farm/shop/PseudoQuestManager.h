#pragma once

#include <string_view>

#include "game/core/BaseManager.h"

namespace game {

/// While one of a few early quests runs, marks the building that it asks for in the shop, and the display.
class PseudoQuestManager : public BaseManager<PseudoQuestManager> {
public:
    /// Any other quest, and none, takes the marks away.
    void UpdateTarget(std::string_view questId);

    /// Empty for none.
    std::string_view CurrentTarget() const { return _currentTarget; }
    bool HasTarget() const { return !_currentTarget.empty(); }
    bool NeedShowNotify(std::string_view building) const;
    /// A mark on the journal's button, whatever its badge would say.
    bool ShowNewQuestsNotify() const;

private:
    std::string_view _currentTarget;
};

}  // namespace game
