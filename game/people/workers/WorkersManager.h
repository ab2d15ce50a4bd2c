#pragma once

#include <functional>
#include <optional>
#include <string_view>

#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"
#include "game/interface/overlays/PrevWindow.h"
#include "game/people/workers/NewWorkers.h"

namespace game {

class FarmHouse;

/// How a new worker comes onto the farm.
struct WorkerArrival {
    /// Without it the worker is only saved, and stands on the farm from the next start on.
    bool Spawn = true;
    std::optional<Vec3> SpawnPosition;
    bool Activate = false;
    bool ShowVfx = false;
    /// Gets none where the worker's look cannot be shown.
    std::function<void(FarmWorker*)> OnLoad;
};

/// Keeps the hired workers: where they live, and where they work.
class WorkersManager : public BaseManager<WorkersManager> {
public:
    void Initialize(PlayerState& state) override;

    int WorkersCount() const;
    /// Beds in which nobody sleeps.
    int FreeHouseSlots() const;
    /// For one house, or for any. Who is hired goes to work at `returnTarget`, if there is one.
    void OpenHireWindow(FarmHouse* house, IWorkersTarget* returnTarget, PrevWindow source);
    bool HouseHasWorker(int houseId) const;
    /// Those who live in a house stay in it when it gets another id.
    void MirgateWorker(int oldHouseId, int newHouseId);

    /// Draws the looks and names of candidates.
    NewWorkers& Newcomers() { return *_newcomers; }
    /// These throw a ContentError where the configuration has lost the look or a perk, and then nobody is added.
    WorkerState& AddNewWorker(const WorkerPreview& workerToHire, int houseId, const WorkerArrival& arrival);
    WorkerState& AddNewPregenWorker(int index, int visualIndex, int nameIndex, int houseId,
                                    const WorkerArrival& arrival);
    void SendWorkersCountChange() const;

    /// Whether the saved workers stand on the farm.
    bool IsLoaded() const;
    /// With a negative slot, the target chooses one.
    bool TrySetWorker(IWorkersTarget& target, bool force, std::string_view workerName, int workerId, int slotId);

private:
    void SpawnNewWorker(WorkerState& state, const WorkerArrival& arrival);

    WorkerManagerState* _state = nullptr;
    std::optional<NewWorkers> _newcomers;
};

}  // namespace game
