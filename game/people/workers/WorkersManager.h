#pragma once

#include <optional>
#include <string_view>

#include "engine/core/Callback.h"
#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"
#include "game/people/window/WorkersTabs.h"
#include "game/people/workers/NewWorkers.h"

namespace game {

class FarmHouse;
class WorkerHire;

/// How a new worker comes onto the farm.
struct WorkerArrival {
    /// Whether he stands before his house at once. Else he is only saved, and stands there from the next start on.
    bool Spawn = true;
    bool ShowVfx = false;
};

/// Keeps the hired workers: where they live, and where they work.
class WorkersManager : public BaseManager<WorkersManager> {
public:
    /// While this is true, workers cannot be picked up.
    bool LockDrag = false;
    /// The worker whom a building's list suggests to the player. While this is null, the list chooses one itself.
    Ref<FarmWorker> OverrideSelectionWorker;

    WorkersManager();
    ~WorkersManager() override;

    void Initialize(PlayerState& state) override;
    void PostInitialize() override;
    void TearDown() override;

    // Loading

    /// Has the saved workers appear at their houses, as the scene is ready.
    void SpawnWorkersOnLoad();
    bool IsLoadingComplete() const { return _isLoadingComplete; }
    /// Sends the saved workers back to their buildings, which then catch up on the time away. That is done as the
    /// player gets the farm.
    void LoadWorkerAssignments();
    bool IsWorkerAssignmentsLoaded() const { return _isWorkerAssignmentsLoaded; }

    // Who there is

    /// The saved records of all workers.
    const std::vector<Own<WorkerState>>& Workers() const { return _state->Workers; }
    int WorkersCount() const;
    /// The workers who stand on the farm, in the order of their coming.
    std::vector<FarmWorker*> GetTotalWorkers() const;
    int WorkersViewsCount() const;

    FarmWorker* GetWorker(int workerId) const;
    /// The first worker with that look.
    FarmWorker* GetWorkerByData(std::string_view workerDataId) const;
    FarmWorker* GetFreeWorker() const;
    bool AnyWorkerFree() const { return GetFreeWorker(); }
    int FreeWorkersCount() const;
    /// Counts the free workers, and those whose factory stands still.
    int WorkersWithNoWork() const;
    int GetWorkersWithSkill(std::string_view skillId) const;
    /// The workers in the middle of the screen.
    std::vector<FarmWorker*> GetWorkersInView() const;

    void SendWorkersCountChange() const;
    void SendFreeWorkersCountChange() const;

    // Work. With a negative slot, the building chooses one.

    /// Sends somebody to work: the first worker with the look `workerName`, or else the one with that id; with neither
    /// (-1), the nearest free one. Without `force`, nobody who rests is chosen by look or nearness.
    bool TrySetWorker(IWorkersTarget& target, bool force, std::string_view workerName, int workerId, int slotId);
    /// Sends a worker to work. Whoever had the slot gets the one that the worker leaves, or is freed. False only where
    /// no slot is named and all are taken.
    bool SetTargetToWorker(IWorkersTarget& target, FarmWorker& worker, int slotId, bool replace = false);
    /// Takes a worker off a building. Does nothing for one who is not employed there.
    void SetWorkerFree(IWorkersTarget& target, FarmWorker& worker, bool fromReplace = false);
    /// The scene's next idle point, or the place that the worker's look names.
    Vec3 TakeIdlePoint(const FarmWorker& worker);

    // Houses

    int WorkersInHouse(int houseId) const;
    bool HouseHasWorker(int houseId) const { return WorkersInHouse(houseId) > 0; }
    /// The number of beds in which nobody sleeps, in one house or in all.
    int FreeHouseSlots(const FarmHouse& house) const;
    int FreeHouseSlots() const;
    /// The first house with a free bed. Null if there is none.
    FarmHouse* FindHouseWithFreeSlot() const;
    /// The place at which those who live in a house appear.
    static Vec3 DoorstepOf(const FarmHouse& house);
    /// Lets those who live in a house stay in it when it gets another id.
    void MirgateWorker(int oldHouseId, int newHouseId);

    // Coming and going

    WorkerHire& HireController() const { return *_hireController; }
    /// Draws the looks and names of candidates.
    NewWorkers& Newcomers() { return *_newcomers; }

    // New workers ask neither for a price nor for a free bed: that is up to `WorkerHire`. Where the configuration has
    // lost the candidate's look or a perk, these throw a ContentError, and nobody is added.

    WorkerState& AddNewWorker(const WorkerPreview& workerToHire, int houseId, const WorkerArrival& arrival);
    WorkerState& AddNewPregenWorker(int index, int visualIndex, int nameIndex, int houseId,
                                    const WorkerArrival& arrival);
    /// Has a candidate appear in a puff before that house.
    FarmWorker& CreateWorkerFromPreview(const WorkerPreview& workerToHire, int houseToAssign);

    /// Whether the farm has more workers than it must keep.
    bool CanDeleteWorker() const;
    /// Whether the player may dismiss that worker.
    bool CanRemoveWorker(int id) const;
    /// Takes a worker out of his building, his house, the names in use and the save. Ask `CanRemoveWorker` before.
    void DeleteWorker(FarmWorker& worker);

    // Windows

    /// While this is true, the candidates' page is not opened for the player.
    bool LockHireOpen = false;

    /// Opens the workers' window. Whoever is hired there moves into the house, if one is given. Afterwards the shop
    /// shows the object `shopReturn`, or the window of `building` opens, if any.
    void OpenWorkersWindow(WorkersTabs onTab, const FarmHouse* house, std::string_view shopReturn,
                           SceneObjectBase* building = nullptr);
    void OpenHireWindow(const FarmHouse* house = nullptr, std::string_view shopReturn = {},
                        SceneObjectBase* building = nullptr);
    /// Leads the player to a new house if no bed is free, and else to the workers who can be hired. If a `building`
    /// lacks somebody, its window opens again after the hire.
    void ShowInviteHint(SceneObjectBase* building = nullptr);
    void OpenWorkerAccounting(const FarmHouse* house = nullptr);
    /// Shows in the next frame who could move into a house. Does nothing, and returns false, for one in which somebody
    /// lives.
    bool OpenHireWindowFromHouse(const FarmHouse* house);
    /// Asks whether a worker is to leave that building.
    void OpenWorkerRemovePopup(const IWorkersTarget& target, Callback<> onAccept);

    // Nothing calls this at present.

    /// Deletes the worker who came last, if there is any.
    void RemoveLastWorker();

private:
    void HandleHouseEvolve(SceneObjectBase* object);
    FarmWorker& SpawnWorker(WorkerState& state);
    void SpawnNewWorker(WorkerState& state, const WorkerArrival& arrival);
    FarmWorker* FindNearestFreeWorker(const IWorkersTarget& target) const;

    WorkerManagerState* _state = nullptr;
    std::optional<NewWorkers> _newcomers;
    Own<WorkerHire> _hireController;
    std::vector<Own<FarmWorker>> _workers;
    bool _isLoadingComplete = false;
    bool _isWorkerAssignmentsLoaded = false;
};

}  // namespace game
