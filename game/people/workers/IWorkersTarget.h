#pragma once

#include <optional>
#include <vector>

#include "engine/scene/Component.h"
#include "game/Game.h"
#include "game/core/EventPayloads.h"
#include "game/core/texts/Localization.h"

namespace game {

/// Marks where one worker stands at a building.
class WorkerTargetPoint : public Component {
public:
    /// None while the place is free.
    Ref<FarmWorker> Worker;
};

/// A place to which workers are sent to work.
class IWorkersTarget {
public:
    /// Yes, unless it holds what to tell the player.
    struct Permission {
        std::optional<Localization> Refusal;

        explicit operator bool() const { return !Refusal; }
    };

    virtual const cfg::SceneObject& BuildingData() const = 0;
    virtual Node* GetTransform() const = 0;
    virtual const std::vector<Ref<WorkerTargetPoint>>& WorkerPoints() const = 0;
    /// The first point on which the worker stands, and the first free one; or none.
    WorkerTargetPoint* FindWorkerPointWith(const FarmWorker* worker) const {
        for (WorkerTargetPoint* point : WorkerPoints()) {
            if (point && point->Worker == worker)
                return point;
        }
        return nullptr;
    }
    WorkerTargetPoint* FindNextWorkerPointOrNull() const { return FindWorkerPointWith(nullptr); }

    virtual const std::vector<Ref<FarmWorker>>& GetWorkers() const = 0;
    /// None for a slot that is empty, or that there is not.
    virtual FarmWorker* GetWorker(int slotId) const = 0;
    /// The slot that the worker has, or else the first free one.
    virtual int GetWorkerSlot(int workerId) const = 0;
    virtual int FreeWorkerSlotsCount() const = 0;

    virtual void RegisterWorker(FarmWorker& worker, int slotId) = 0;
    virtual Permission CanFreeWorker(const FarmWorker& worker) const = 0;
    /// Also calls the worker's `SetFree`.
    virtual void SetWorkerFree(FarmWorker& worker, bool fromReplace) = 0;
    virtual void HandleWorkerLeveled(FarmWorker& worker) = 0;
    virtual void OnWorkerArrive(FarmWorker& worker) = 0;

protected:
    ~IWorkersTarget() = default;
};

}  // namespace game
