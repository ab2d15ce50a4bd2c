#include "game/people/workers/WorkersManager.h"

#include "game/core/NotYet.h"
#include "game/player/PlayerState.h"

namespace game {

void WorkersManager::Initialize(PlayerState& state) {
    _state = &state.WorkerState;
}

int WorkersManager::WorkersCount() const {
    return _state->Workers.size();
}

bool WorkersManager::HouseHasWorker(int houseId) const {
    return std::ranges::any_of(_state->Workers, [&](const auto& worker) { return worker->HouseId == houseId; });
}

void WorkersManager::MirgateWorker(int oldHouseId, int newHouseId) {
    for (const Own<WorkerState>& worker : _state->Workers) {
        if (worker->HouseId == oldHouseId)
            worker->HouseId = newHouseId;
    }
}

bool WorkersManager::IsLoaded() const {
    NotYet("workers: do they stand on the farm");
    return false;
}

bool WorkersManager::TrySetWorker(IWorkersTarget& /*target*/, bool /*force*/, std::string_view /*workerName*/,
                                  int /*workerId*/, int /*slotId*/) {
    NotYet("workers: assign one to a building");
    return false;
}

}  // namespace game
