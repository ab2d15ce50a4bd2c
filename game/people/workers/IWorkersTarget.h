#pragma once

#include <optional>
#include <vector>

#include "game/core/texts/Localization.h"
#include "game/people/workers/WorkerTargetPoint.h"

namespace game {

/// A place to which workers are sent to work.
class IWorkersTarget {
public:
    /// The answer to a question whether something is allowed. It is true unless it holds a refusal.
    struct Permission {
        /// What the player is told.
        std::optional<Localization> Refusal;

        explicit operator bool() const { return !Refusal; }
    };

    virtual const cfg::SceneObject& BuildingData() const = 0;
    virtual Node* GetTransform() const = 0;
    virtual const std::vector<Ref<WorkerTargetPoint>>& WorkerPoints() const = 0;
    /// The point on which a worker stands. Null if there is none. For null, the first free point.
    WorkerTargetPoint* FindWorkerPointWith(const FarmWorker* worker) const {
        for (WorkerTargetPoint* point : WorkerPoints()) {
            if (point && point->Worker == worker)
                return point;
        }
        return nullptr;
    }
    WorkerTargetPoint* FindNextWorkerPointOrNull() const { return FindWorkerPointWith(nullptr); }

    virtual const std::vector<Ref<FarmWorker>>& GetWorkers() const = 0;
    /// Who has a slot. Null if nobody has, or there is no such slot.
    virtual FarmWorker* GetWorker(int slotId) const = 0;
    /// The slot that the worker has, or else the first free one.
    virtual int GetWorkerSlot(int workerId) const = 0;
    virtual int FreeWorkerSlotsCount() const = 0;

    virtual void RegisterWorker(FarmWorker& worker, int slotId) = 0;
    virtual Permission CanFreeWorker(const FarmWorker& worker) const = 0;
    /// Takes a worker off his slot, and calls his `SetFree`.
    virtual void SetWorkerFree(FarmWorker& worker, bool fromReplace) = 0;
    virtual void HandleWorkerLeveled(FarmWorker& worker) = 0;
    virtual void OnWorkerArrive(FarmWorker& worker) = 0;

protected:
    ~IWorkersTarget() = default;
};

}  // namespace game
