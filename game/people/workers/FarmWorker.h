#pragma once

#include <string_view>
#include <vector>

#include "game/core/NotYet.h"
#include "game/player/state/WorkerStates.h"

namespace cfg {
struct UniqueRecipes;
}

namespace game {

/// A hired worker on the farm.
class FarmWorker : public Object {
public:
    /// The state outlives the worker.
    explicit FarmWorker(WorkerState& state) : _state(state) {}

    /// The share of the production time that perks save.
    float BonusEfficiency = 0;

    int Id() const { return _state.id; }
    const std::vector<WorkerSkillState>& Skills() const { return _state.Skills; }

    /// What the worker's skills bring at that building.
    std::vector<const cfg::UniqueRecipes*> GetWorkerUniques(std::string_view /*buildingId*/) const {
        NotYet("workers: what their skills bring");
        return {};
    }

    void SetFree() { NotYet("workers: leave the building"); }

private:
    WorkerState& _state;
};

}  // namespace game
