#include "game/people/workers/BuildingObjectBase.h"

#include "game/core/EventAggregator.h"
#include "game/people/workers/FarmWorker.h"
#include "game/people/workers/WorkersManager.h"
#include "game/player/state/ProductionStates.h"

namespace game {

void BuildingObjectBase::Initialize(SceneObjectState& state, const cfg::SceneObject& data) {
    SceneObjectBase::Initialize(state, data);
    if (!BuildingWorkerIds().empty() && WorkersManager::instance->IsLoadingComplete())
        SetSavedWorkers();
}

void BuildingObjectBase::LeaveScene() {
    for (FarmWorker* worker : std::vector(_workers))
        WorkersManager::instance->SetWorkerFree(*this, *worker);
}

FarmWorker* BuildingObjectBase::GetWorker(int slotId) const {
    const auto slot = _workerBySlot.find(slotId);
    return slot != _workerBySlot.end() ? slot->second.Get() : nullptr;
}

int BuildingObjectBase::GetWorkerSlot(int workerId) const {
    for (const auto& [slot, worker] : _workerBySlot) {
        if (worker && worker->WorkerId() == workerId)
            return slot;
    }
    int slot = 0;
    while (GetWorker(slot))
        ++slot;
    return slot;
}

std::vector<int>& BuildingObjectBase::BuildingWorkerIds() const {
    return dynamic_cast<AbstractBuildingSlotState&>(State()).Workers;
}

int BuildingObjectBase::FreeWorkerSlotsCount() const {
    return std::max(0, MaxWorkersCount() - static_cast<int>(_workers.size()));
}

void BuildingObjectBase::RegisterWorker(FarmWorker& worker, int slotId) {
    _workers.emplace_back(&worker);
    _workerBySlot[slotId] = &worker;
    BuildingWorkerIds().push_back(worker.WorkerId());
    OnWorkerChanged.Raise(&worker, slotId);
    EventAggregator::instance->HandleWorkerAssigned(&worker, this, slotId);
}

void BuildingObjectBase::SetWorkerFree(FarmWorker& worker, bool fromReplace) {
    const int slot = GetWorkerSlot(worker.WorkerId());
    if (GetWorker(slot) != &worker)
        return;
    worker.SetFree();
    RemoveWorker(worker, slot);
    if (!fromReplace)
        OnWorkerChanged.Raise(&worker, slot);
}

void BuildingObjectBase::RemoveWorker(FarmWorker& worker, int slotId) {
    _workerBySlot.erase(slotId);
    std::erase(_workers, &worker);
    std::erase(BuildingWorkerIds(), worker.WorkerId());
}

// In both of these, an assignment that succeeds comes back through `RegisterWorker`, which saves the id again.

void BuildingObjectBase::SetSavedWorkers() {
    if (BuildingWorkerIds().empty() || !_workers.empty() || std::exchange(_workersInitialized, true))
        return;
    for (const int id : std::exchange(BuildingWorkerIds(), {}))
        WorkersManager::instance->TrySetWorker(*this, true, {}, id, -1);
}

void BuildingObjectBase::LoadWorkers() {
    if (!_workers.empty())
        return;
    const std::vector<int> saved = std::exchange(BuildingWorkerIds(), {});
    for (auto id = saved.rbegin(); id != saved.rend(); ++id)
        WorkersManager::instance->TrySetWorker(*this, true, {}, *id, -1);
}

}  // namespace game
