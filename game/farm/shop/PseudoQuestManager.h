#pragma once

#include <set>
#include <string_view>

#include "game/core/BaseManager.h"

namespace game {

/// While one of a few early quests runs, marks the building that it asks for in the shop. The journal's button is
/// marked only until another quest begins or ends, or it would call the player for days.
class PseudoQuestManager : public BaseManager<PseudoQuestManager> {
public:
    /// A quest begins or stops running. Most mark nothing.
    void UpdateTarget(std::string_view questId, bool isRunning);

    /// The building of the quest that has begun last. Empty if that marks none.
    std::string_view CurrentTarget() const { return _currentTarget; }
    bool HasTarget() const { return !_currentTarget.empty(); }
    bool NeedShowNotify(std::string_view building) const;
    /// Whether the journal's button is marked, whatever its badge would say.
    bool ShowNewQuestsNotify() const;

private:
    /// The ids of the buildings that are marked.
    std::set<std::string_view> _targets;
    std::string_view _currentTarget;
};

}  // namespace game
