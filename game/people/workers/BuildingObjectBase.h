#pragma once

#include <map>

#include "engine/core/Event.h"
#include "game/farm/models/SceneObjectBase.h"
#include "game/people/workers/IWorkersTarget.h"

namespace game {

/// A building at which workers are employed. The save keeps their ids; after a load they are assigned anew.
class BuildingObjectBase : public SceneObjectBase, public IWorkersTarget {
public:
    /// Raised with worker and slot when somebody comes or leaves, except for one who leaves to be replaced.
    Event<FarmWorker*, int> OnWorkerChanged;

    void Initialize(SceneObjectState& state, const cfg::SceneObject& data) override;
    /// Frees the workers, as the building leaves the farm.
    void LeaveScene() override;

    /// In the order of their coming.
    const std::vector<Ref<FarmWorker>>& GetWorkers() const override { return _workers; }
    FarmWorker* GetWorker(int slotId) const override;
    FarmWorker* Worker() const { return _workers.empty() ? nullptr : _workers.front().Get(); }
    bool HasWorker() const { return !_workers.empty(); }
    int GetWorkerSlot(int workerId) const override;
    std::vector<int>& BuildingWorkerIds() const;

    virtual int MaxWorkersCount() const { return 0; }
    int FreeWorkerSlotsCount() const override;
    virtual bool IsWorking() const { return !_workers.empty(); }
    virtual bool HasWork() const { return false; }
    virtual bool HasActiveWork() const { return false; }

    virtual Permission CanAssignWorker(const FarmWorker& /*worker*/) const { return {}; }
    Permission CanFreeWorker(const FarmWorker& /*worker*/) const override { return {}; }
    void RegisterWorker(FarmWorker& worker, int slotId) override;
    void SetWorkerFree(FarmWorker& worker, bool fromReplace) override;
    void HandleWorkerLeveled(FarmWorker& /*worker*/) override {}
    void OnWorkerArrive(FarmWorker& /*worker*/) override {}

    /// Assigns the saved workers again where nobody is assigned yet, and forgets the ids of those who no longer exist.
    /// Only the first call does something.
    void SetSavedWorkers();
    /// Goes on with the saved work, once the saved workers are back.
    virtual void ApplySaveStateProduction() {}

    const cfg::SceneObject& BuildingData() const override { return Data(); }
    const std::vector<Ref<WorkerTargetPoint>>& WorkerPoints() const override { return _workerPoints; }
    Node* GetTransform() const override { return _mainTransform; }

    // The view hands these in.

    void SetWorkerPoints(std::vector<Ref<WorkerTargetPoint>> points) { _workerPoints = std::move(points); }
    void SetTransform(Ref<Node> transform) { _mainTransform = std::move(transform); }

    // Nothing calls these at present.

    /// What the first `SetSavedWorkers` does.
    void LoadWorkers();
    virtual const cfg::ItemPile* WorkerSlotUnlockPrice() const { return nullptr; }

protected:
    virtual void RemoveWorker(FarmWorker& worker, int slotId);

private:
    std::vector<Ref<FarmWorker>> _workers;
    std::map<int, Ref<FarmWorker>> _workerBySlot;  // a worker keeps his slot when another leaves
    std::vector<Ref<WorkerTargetPoint>> _workerPoints;
    Ref<Node> _mainTransform;
    bool _workersInitialized = false;
};

}  // namespace game
