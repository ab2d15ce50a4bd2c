#pragma once

#include <string_view>

#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"

namespace game {

struct WorkerManagerState;

/// Keeps the hired workers: where they live, and where they work.
class WorkersManager : public BaseManager<WorkersManager> {
public:
    void Initialize(PlayerState& state) override;

    int WorkersCount() const;
    bool HouseHasWorker(int houseId) const;
    /// Those who live in a house stay in it when it gets another id.
    void MirgateWorker(int oldHouseId, int newHouseId);

    /// Whether the saved workers stand on the farm.
    bool IsLoaded() const;
    /// With a negative slot, the target chooses one.
    bool TrySetWorker(IWorkersTarget& target, bool force, std::string_view workerName, int workerId, int slotId);

private:
    WorkerManagerState* _state = nullptr;
};

}  // namespace game
