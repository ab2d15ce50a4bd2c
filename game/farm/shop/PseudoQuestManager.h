#pragma once

#include <string_view>

#include "engine/core/Event.h"
#include "game/core/BaseManager.h"

namespace game {

/// While one of a few early quests runs, marks the building that it asks for in the shop, and the display.
class PseudoQuestManager : public BaseManager<PseudoQuestManager> {
public:
    void Initialize(PlayerState& state) override;

    /// Any other quest, and none, takes the marks away.
    void UpdateTarget(std::string_view questId);
    void UpdateQuestMarker() const;

    /// Empty for none.
    std::string_view CurrentTarget() const { return _currentTarget; }
    bool HasTarget() const { return !_currentTarget.empty(); }
    bool NeedShowNotify(std::string_view building) const;

private:
    void CheckQuestMark();

    std::string_view _currentTarget;
    Subscription _checking;
};

}  // namespace game
