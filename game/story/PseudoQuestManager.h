#pragma once

#include "game/core/BaseManager.h"
#include "game/core/NotYet.h"

namespace game {

/// Suggests what to do while no quest does.
class PseudoQuestManager : public BaseManager<PseudoQuestManager> {
public:
    void PostInitialize() override { UpdateQuestMarker(); }
    void UpdateQuestMarker() { NotYet("story: update the quest marker"); }
};

}  // namespace game
