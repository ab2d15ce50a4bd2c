#pragma once

#include "game/core/BaseManager.h"
#include "game/core/NotYet.h"

namespace game {

/// Suggests what to do while no quest does.
class PseudoQuestManager : public BaseManager<PseudoQuestManager> {
public:
    void PostInitialize() override { UpdateQuestMarker(); }
    void UpdateQuestMarker() { NotYet("story: update the quest marker"); }
    /// Whether it suggests buying this object.
    bool NeedShowNotify(std::string_view /*sceneObjectId*/) const {
        NotYet("story: is a building suggested");
        return false;
    }
};

}  // namespace game
