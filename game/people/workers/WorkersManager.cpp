#include "game/people/workers/WorkersManager.h"

#include "game/core/EventAggregator.h"
#include "game/core/NotYet.h"
#include "game/player/PlayerState.h"

namespace game {

void WorkersManager::Initialize(PlayerState& state) {
    _state = &state.WorkerState;
    _newcomers.emplace(*_state);
}

int WorkersManager::WorkersCount() const {
    return _state->Workers.size();
}

int WorkersManager::FreeHouseSlots() const {
    NotYet("people: how many beds are free");
    return 0;
}

void WorkersManager::OpenHireWindow(FarmHouse* /*house*/, IWorkersTarget* /*returnTarget*/, PrevWindow /*source*/) {
    NotYet("people: open the window for hiring");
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

WorkerState& WorkersManager::AddNewWorker(const WorkerPreview& workerToHire, int houseId,
                                          const WorkerArrival& arrival) {
    WorkerState& worker = _newcomers->AddNewWorkerState(workerToHire, houseId);
    SendWorkersCountChange();
    if (arrival.Spawn)
        SpawnNewWorker(worker, arrival);
    return worker;
}

WorkerState& WorkersManager::AddNewPregenWorker(int index, int visualIndex, int nameIndex, int houseId,
                                                const WorkerArrival& arrival) {
    return AddNewWorker(*NewWorkers::CreatePregenWorkerConfig(index, visualIndex, nameIndex), houseId, arrival);
}

void WorkersManager::SendWorkersCountChange() const {
    EventAggregator::instance->HandleWorkerCountChanged(WorkersCount());
}

void WorkersManager::SpawnNewWorker(WorkerState& /*state*/, const WorkerArrival& arrival) {
    NotYet("workers: a new one appears on the farm, and is activated");
    if (arrival.OnLoad)
        arrival.OnLoad(nullptr);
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
