#pragma once

#include <functional>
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
    /// Without it the worker is only saved, and stands on the farm from the next start on.
    bool Spawn = true;
    /// Else at his house.
    std::optional<Vec3> SpawnPosition;
    /// One who is not activated waves for attention until he is first given work.
    bool Activate = false;
    bool ShowVfx = false;
    /// Comes at once, when he stands there.
    std::function<void(FarmWorker*)> OnLoad;
};

/// Keeps the hired workers: where they live, and where they work.
class WorkersManager : public BaseManager<WorkersManager> {
public:
    /// Workers cannot be picked up.
    bool LockDrag = false;
    /// The lists of a building's workers mark this one instead of its own.
    Ref<FarmWorker> OverrideSelectionWorker;

    WorkersManager();
    ~WorkersManager() override;

    void Initialize(PlayerState& state) override;
    void PostInitialize() override;
    void TearDown() override;

    // Loading

    /// On `OnSceneInitialized`: the saved workers appear at their houses.
    void SpawnWorkersOnLoad();
    bool IsLoadingComplete() const { return _isLoadingComplete; }
    /// On `OnPlayerControlReceived`: they go back to their buildings, which then catch up on the time away.
    void LoadWorkerAssignments();
    bool IsWorkerAssignmentsLoaded() const { return _isWorkerAssignmentsLoaded; }

    // Who there is

    /// As they are saved.
    const std::vector<Own<WorkerState>>& Workers() const { return _state->Workers; }
    int WorkersCount() const;
    /// Those who stand on the farm, in the order of their coming.
    std::vector<FarmWorker*> GetTotalWorkers() const;
    int WorkersViewsCount() const;

    FarmWorker* GetWorker(int workerId) const;
    /// The first with that look.
    FarmWorker* GetWorkerByData(std::string_view workerDataId) const;
    FarmWorker* GetFreeWorker() const;
    bool AnyWorkerFree() const { return GetFreeWorker(); }
    int FreeWorkersCount() const;
    /// The free ones, and those whose factory stands still.
    int WorkersWithNoWork() const;
    int GetWorkersWithSkill(std::string_view skillId) const;
    /// Those in the middle of the screen.
    std::vector<FarmWorker*> GetWorkersInView() const;

    void SendWorkersCountChange() const;
    void SendFreeWorkersCountChange() const;

    // Work. With a negative slot, the target chooses one.

    /// Assigns the first worker with the look `workerName`, or else the one with that id; with neither (-1), the
    /// nearest free one. Only with `force` does it take somebody from his rest whom it has chosen itself.
    bool TrySetWorker(IWorkersTarget& target, bool force, std::string_view workerName, int workerId, int slotId);
    /// Whoever had the slot gets the one that the worker leaves, or is freed. False only where no slot is named and
    /// all are taken.
    bool SetTargetToWorker(IWorkersTarget& target, FarmWorker& worker, int slotId, bool replace = false);
    /// Nothing for a worker who is not employed there.
    void SetWorkerFree(IWorkersTarget& target, FarmWorker& worker, bool fromReplace = false);
    /// The scene's next idle point, or the place that the worker's look names.
    Vec3 TakeIdlePoint(const FarmWorker& worker);

    // Houses

    int WorkersInHouse(int houseId) const;
    bool HouseHasWorker(int houseId) const { return WorkersInHouse(houseId) > 0; }
    /// Beds in which nobody sleeps.
    int FreeHouseSlots(const FarmHouse& house) const;
    int FreeHouseSlots() const;
    /// The first one, or none.
    FarmHouse* FindHouseWithFreeSlot() const;
    /// Where those who live there appear.
    static Vec3 DoorstepOf(const FarmHouse& house);
    /// Those who live in a house stay in it when it gets another id.
    void MirgateWorker(int oldHouseId, int newHouseId);

    // Coming and going

    WorkerHire& HireController() const { return *_hireController; }
    /// Draws the looks and names of candidates.
    NewWorkers& Newcomers() { return *_newcomers; }
    /// These throw a ContentError where the configuration has lost the look or a perk, and then nobody is added.
    WorkerState& AddNewWorker(const WorkerPreview& workerToHire, int houseId, const WorkerArrival& arrival);
    WorkerState& AddNewPregenWorker(int index, int visualIndex, int nameIndex, int houseId,
                                    const WorkerArrival& arrival);
    /// A hired candidate appears in a puff at that house. It asks neither for a price nor for a free bed.
    FarmWorker& CreateWorkerFromPreview(const WorkerPreview& workerToHire, int houseToAssign);

    /// Whether the farm has more workers than it must keep.
    bool CanDeleteWorker() const;
    bool CanRemoveWorker(int id) const;
    /// Takes him out of his building, his house, the names in use and the save. It does not ask whether he may go.
    void DeleteWorker(FarmWorker& worker);
    /// The same for the one who came last, if there is any.
    void RemoveLastWorker();

    // Windows

    /// The candidates' page is not opened for the player.
    bool LockHireOpen = false;

    /// Who is hired moves into the house, if one is given. Afterwards the shop shows the object `shopReturn`, if any.
    void OpenWorkersWindow(WorkersTabs onTab, const FarmHouse* house, std::string_view shopReturn);
    void OpenHireWindow(const FarmHouse* house = nullptr, std::string_view shopReturn = {});
    /// To a house if no bed is free, else to the workers who can be hired.
    void ShowInviteHint();
    void OpenWorkerAccounting(const FarmHouse* house = nullptr);
    /// In the next frame, and only for a house in which nobody lives.
    void OpenHireWindowFromHouse(const FarmHouse* house);
    /// Asks whether a worker is to leave that building.
    void OpenWorkerRemovePopup(const IWorkersTarget& target, Callback<> onAccept);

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
