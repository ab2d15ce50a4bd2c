#pragma once

#include <optional>

#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"
#include "game/core/NotYet.h"
#include "game/player/state/HeroStates.h"

namespace game {

/// Makes up the tasks with which houses and communal buildings turn to the heroes.
class HeroTaskManager : public BaseManager<HeroTaskManager> {
public:
    /// The seconds between two tasks of one building.
    float GetTaskGenerationTime() const {
        NotYet("heroes: how often a building has a task");
        return 0;
    }

    bool NewTaskAvailable(const SceneObjectBase& /*building*/) const {
        NotYet("heroes: is there a task for a building");
        return false;
    }

    std::optional<HeroTaskRequestState> GenerateNewTask(const SceneObjectBase& /*building*/) {
        NotYet("heroes: make up a task");
        return std::nullopt;
    }
};

}  // namespace game
