/*
 * Manages two lists: the saved records in the player's state, and the live workers made from them.
 * Saved workers appear once the scene is ready and return to their buildings once the player gets
 * control, while a new worker gets a record first and a live worker after it. Every move between
 * buildings passes through one routine that frees, swaps and registers. Hires, moves and
 * dismissals are announced through the event hub. The player's state must be set first, since
 * counting, housing and hiring read it.
 */
#include "game/people/workers/WorkersManager.h"

#include "engine/draw/Screen.h"
#include "game/camera/FarmCamera.h"
#include "game/configuration/DB.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Characters.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/EventAggregator.h"
#include "game/farm/SceneManager.h"
#include "game/farm/scene/GroundPoints.h"
#include "game/people/hiring/WorkerHire.h"
#include "game/people/jobs/FarmHouse.h"
#include "game/people/workers/BuildingObjectBase.h"
#include "game/people/workers/FarmWorker.h"
#include "game/people/workers/IWorkerView.h"
#include "game/people/workers/WorkersView.h"
#include "game/player/PlayerState.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

// Searches in list order, which is the order of spawning, so the earliest of several matches wins.
// The list keeps ownership of the worker returned; without a match the result is null.
FarmWorker* FirstWorkerWho(const std::vector<Own<FarmWorker>>& workers, const auto& fits) {
    const auto found = std::ranges::find_if(workers, [&](const Own<FarmWorker>& worker) { return fits(*worker); });
    return found != workers.end() ? found->Get() : nullptr;
}

int CountWorkersWho(const std::vector<Own<FarmWorker>>& workers, const auto& fits) {
    return std::ranges::count_if(workers, [&](const Own<FarmWorker>& worker) { return fits(*worker); });
}

// `SetTargetToWorker` asks this of both ends of a move, because an academy takes no part in a
// swap.
bool IsAcademy(const IWorkersTarget& target) {
    return target.BuildingData().Type == cfg::SceneObjectType::Academy;
}

}  // namespace

// Defined here, where `WorkerHire` is a complete type; the header only forward-declares it.
WorkersManager::WorkersManager() = default;
WorkersManager::~WorkersManager() = default;

// Keeps a pointer into the player's state, which must therefore outlive the manager's use of it.
// Both handlers are added for a single call.
void WorkersManager::Initialize(PlayerState& state) {
    _state = &state.WorkerState;
    _newcomers.emplace(*_state);
    EventAggregator::instance->OnSceneInitialized.AddOnce(this, &WorkersManager::SpawnWorkersOnLoad);
    EventAggregator::instance->OnPlayerControlReceived.AddOnce(this, &WorkersManager::LoadWorkerAssignments);
}

void WorkersManager::PostInitialize() {
    EventAggregator::instance->OnFinishEvolve.Add(this, &WorkersManager::HandleHouseEvolve);
    // Made in this second pass, as it is given the state that `Initialize` has set.
    _hireController = Make<WorkerHire>();
    _hireController->Init(*_state);
}

void WorkersManager::TearDown() {
    // The hire controller goes before the workers. The saved records are left as they are.
    _hireController.Reset();
    _workers.clear();
    BaseManager::TearDown();
}

// Loading

void WorkersManager::SpawnWorkersOnLoad() {
    for (const Own<WorkerState>& saved : _state->Workers) {
        // Somebody who already stands on the farm is skipped, so no record gets two live workers.
        if (!GetWorker(saved->id))
            SpawnWorker(*saved).SendHome();
    }
    // Set before the event, so that a listener who asks `IsLoadingComplete` is told true. A farm
    // without workers gets the flag but no event.
    _isLoadingComplete = true;
    if (!_workers.empty())
        EventAggregator::instance->HandleWorkersSpawned();
}

FarmWorker& WorkersManager::SpawnWorker(WorkerState& state) {
    // The reference stays good while the list grows, since the list holds owning pointers and not
    // the workers themselves.
    FarmWorker& worker = *_workers.emplace_back(Make<FarmWorker>(state));
    if (WorkersView::Instance)
        WorkersView::Instance->Show(worker, state.position);
    return worker;
}

void WorkersManager::LoadWorkerAssignments() {
    for (BuildingObjectBase* building : SceneManager::instance->GetObjectsByType<BuildingObjectBase>()) {
        // The staff comes before the production, so that a building has its workers when it
        // catches up.
        building->SetSavedWorkers();
        building->ApplySaveStateProduction();
    }
    _isWorkerAssignmentsLoaded = true;
}

// Who there is

int WorkersManager::WorkersCount() const {
    // Counts records, including workers hired without a spawn, whom `WorkersViewsCount` leaves
    // out.
    return _state->Workers.size();
}

std::vector<FarmWorker*> WorkersManager::GetTotalWorkers() const {
    std::vector<FarmWorker*> all;
    std::ranges::transform(_workers, std::back_inserter(all), &Own<FarmWorker>::Get);
    return all;
}

int WorkersManager::WorkersViewsCount() const {
    return _workers.size();
}

FarmWorker* WorkersManager::GetWorker(int workerId) const {
    return FirstWorkerWho(_workers, [&](const FarmWorker& worker) { return worker.WorkerId() == workerId; });
}

FarmWorker* WorkersManager::GetWorkerByData(std::string_view workerDataId) const {
    return FirstWorkerWho(_workers, [&](const FarmWorker& worker) { return worker.WorkerDataId() == workerDataId; });
}

FarmWorker* WorkersManager::GetFreeWorker() const {
    return FirstWorkerWho(_workers, std::mem_fn(&FarmWorker::IsFree));
}

int WorkersManager::FreeWorkersCount() const {
    return CountWorkersWho(_workers, std::mem_fn(&FarmWorker::IsFree));
}

int WorkersManager::WorkersWithNoWork() const {
    // With five workers on the farm and three in active work this gives 2, even if one of those
    // two is employed somewhere.
    return WorkersViewsCount() - CountWorkersWho(_workers, std::mem_fn(&FarmWorker::HasActiveWork));
}

int WorkersManager::GetWorkersWithSkill(std::string_view skillId) const {
    return CountWorkersWho(_workers, [&](const FarmWorker& worker) {
        // Reduced to yes or no, so that a worker whose list names the skill twice still counts
        // once.
        return std::ranges::count(worker.Skills(), skillId, &WorkerSkillState::SkillId) > 0;
    });
}

std::vector<FarmWorker*> WorkersManager::GetWorkersInView() const {
    if (!FarmCamera::Instance)
        return {};
    std::vector<FarmWorker*> seen = GetTotalWorkers();
    std::erase_if(seen, [](const FarmWorker* worker) {
        const Vec2 share = FarmCamera::Instance->EngineCamera()->WorldToViewport(worker->Position());
        // The middle of the viewport is 0.5, so the middle half stays in each direction, without
        // its edges. (0.6, 0.3) stays, being off by 0.1 and 0.2; (0.75, 0.5) is dropped, being off
        // by exactly 0.25.
        return std::abs(share.x - 0.5f) >= 0.25f || std::abs(share.y - 0.5f) >= 0.25f;
    });
    return seen;
}

void WorkersManager::SendWorkersCountChange() const {
    EventAggregator::instance->HandleWorkerCountChanged(WorkersCount());
}

void WorkersManager::SendFreeWorkersCountChange() const {
    EventAggregator::instance->HandleFreeWorkerCountChanged(WorkersViewsCount(), WorkersWithNoWork());
}

// Work

FarmWorker* WorkersManager::FindNearestFreeWorker(const IWorkersTarget& target) const {
    // Without a place to measure from, the first free worker serves.
    if (!target.GetTransform())
        return GetFreeWorker();
    std::vector<FarmWorker*> free = GetTotalWorkers();
    // Rest is not looked at here; `TrySetWorker` checks it on the worker it gets.
    std::erase_if(free, std::mem_fn(&FarmWorker::OnWork));
    const auto nearest = std::ranges::min_element(free, {}, [&](const FarmWorker* worker) {
        return glm::distance(worker->Position(), target.GetTransform()->Position());
    });
    // Of two workers equally near, the earlier in the list wins. If everybody is at work, the list
    // is empty and the result is null.
    return nearest != free.end() ? *nearest : nullptr;
}

bool WorkersManager::TrySetWorker(IWorkersTarget& target, bool force, std::string_view workerName, int workerId,
                                  int slotId) {
    // The look or the nearness decides first, and the id is the fallback. If a look belongs to
    // somebody resting in his house and the id is 7, worker 7 goes instead, unless `force` is set.
    // The fallback itself has no check for rest.
    FarmWorker* worker = nullptr;
    if (!workerName.empty())
        worker = GetWorkerByData(workerName);
    else if (workerId == -1)
        worker = FindNearestFreeWorker(target);

    // Workers are hired without energy, so a lack of it alone keeps nobody from work.
    if (!worker || (!force && worker->Energy().IsResting() && worker->IsRestingInHouse()))
        worker = GetWorker(workerId);
    return worker && SetTargetToWorker(target, *worker, slotId);
}

bool WorkersManager::SetTargetToWorker(IWorkersTarget& target, FarmWorker& worker, int slotId, bool replace) {
    IWorkersTarget* oldTarget = worker.BuildingTarget();
    // Read before anybody is freed, because a swap needs the slot that the worker is about to
    // lose.
    const int oldSlot = oldTarget ? oldTarget->GetWorkerSlot(worker.WorkerId()) : 0;
    // He is there already and no other slot is asked for, so this counts as success without any
    // event.
    if (oldTarget == &target && (slotId < 0 || slotId == oldSlot))
        return true;
    // Somebody in the wanted slot makes this a replacement, which a full building allows. Only
    // without such a person does a full building refuse, and then nothing has been changed yet.
    FarmWorker* displaced = target.GetWorker(slotId);
    if (!displaced && target.FreeWorkerSlotsCount() == 0 && !target.GetWorkers().empty())
        return false;

    // Say A has slot 0 of one building and is sent to slot 1 of another, where B works. A is
    // freed, B goes to slot 0 of the first building, and then A is registered in slot 1. If either
    // building is an academy, or A had no work, B is only freed.
    replace = replace || displaced;
    if (oldTarget)
        SetWorkerFree(*oldTarget, worker, replace);
    if (displaced && oldTarget && !IsAcademy(*oldTarget) && !IsAcademy(target))
        SetTargetToWorker(*oldTarget, *displaced, oldSlot, replace);
    else if (displaced)
        SetWorkerFree(target, *displaced, replace);

    // By now the wanted slot has been given up, either by the nested call, which frees the
    // displaced worker first, or by the direct release.
    worker.SaveState().activated = true;
    worker.SetBuildingTarget(target);
    target.RegisterWorker(worker, slotId < 0 ? target.GetWorkerSlot(worker.WorkerId()) : slotId);
    SendFreeWorkersCountChange();
    return true;
}

void WorkersManager::SetWorkerFree(IWorkersTarget& target, FarmWorker& worker, bool fromReplace) {
    // Keeps a call with an outdated building from taking the worker off his present one.
    if (worker.BuildingTarget() != &target)
        return;
    // The building lets go before the events go out, so listeners hear of a finished release.
    target.SetWorkerFree(worker, fromReplace);
    EventAggregator::instance->HandleWorkerReleased(&worker);
    EventAggregator::instance->HandleWorkerRemoveFromTarget(&worker, &target);
    SendFreeWorkersCountChange();
}

Vec3 WorkersManager::TakeIdlePoint(const FarmWorker& worker) {
    // A scene without the view and a view without idle points both lead to the fallback below.
    if (const auto point = WorkersView::Instance ? WorkersView::Instance->GetIdlePoint() : std::nullopt)
        return *point;
    return ToVector3(*worker.Data().Chibi->IdlePosition);
}

// Houses

int WorkersManager::WorkersInHouse(int houseId) const {
    // Goes by the records, so a worker who is saved but not spawned takes up a bed too.
    return std::ranges::count(_state->Workers, houseId, &WorkerState::HouseId);
}

int WorkersManager::FreeHouseSlots(const FarmHouse& house) const {
    return house.Data().HouseData->WorkerSlots - WorkersInHouse(house.Id());
}

int WorkersManager::FreeHouseSlots() const {
    int beds = 0;
    for (const FarmHouse* house : SceneManager::instance->GetObjectsByType<FarmHouse>())
        beds += FreeHouseSlots(*house);
    return beds;
}

FarmHouse* WorkersManager::FindHouseWithFreeSlot() const {
    for (FarmHouse* house : SceneManager::instance->GetObjectsByType<FarmHouse>()) {
        if (FreeHouseSlots(*house) > 0)
            return house;
    }
    return nullptr;
}

Vec3 WorkersManager::DoorstepOf(const FarmHouse& house) {
    // A turned house is mirrored along its diagonal.
    const Vec3 door = house.WorkerSpawnPoint();
    // Mirroring swaps x and z and keeps the height: a door at (1, 0, 3) is used as (3, 0, 1),
    // relative to the house.
    const bool isTurned = house.SavedRotation() == RotationType::Right;
    return ToWorld(house.Position()) + (isTurned ? Vec3(door.z, door.y, door.x) : door);
}

void WorkersManager::MirgateWorker(int oldHouseId, int newHouseId) {
    // Only the records change; nobody is moved and no event goes out.
    for (const Own<WorkerState>& worker : _state->Workers) {
        if (worker->HouseId == oldHouseId)
            worker->HouseId = newHouseId;
    }
}

// Coming and going

WorkerState& WorkersManager::AddNewWorker(const WorkerPreview& workerToHire, int houseId,
                                          const WorkerArrival& arrival) {
    // The record comes first, since the live worker is built on it and finds his home through it.
    WorkerState& worker = _newcomers->AddNewWorkerState(workerToHire, houseId);
    if (arrival.Spawn)
        SpawnNewWorker(worker, arrival);
    SendWorkersCountChange();
    return worker;
}

WorkerState& WorkersManager::AddNewPregenWorker(int index, int visualIndex, int nameIndex, int houseId,
                                                const WorkerArrival& arrival) {
    return AddNewWorker(*NewWorkers::CreatePregenWorkerConfig(index, visualIndex, nameIndex), houseId, arrival);
}

FarmWorker& WorkersManager::CreateWorkerFromPreview(const WorkerPreview& workerToHire, int houseToAssign) {
    // `Spawn` keeps its default of true here. The lookup depends on that, as it finds only workers
    // who stand on the farm.
    return *GetWorker(AddNewWorker(workerToHire, houseToAssign, {.ShowVfx = true}).id);
}

void WorkersManager::SpawnNewWorker(WorkerState& state, const WorkerArrival& arrival) {
    FarmWorker& worker = SpawnWorker(state);
    // `SpawnWorker` shows him at the position in his record, so a new worker is put at his home
    // before anybody hears of him.
    worker.SetToPosition(worker.HomePosition());
    if (arrival.ShowVfx)
        worker.View().ShowCreateNewEffect();
    EventAggregator::instance->HandleWorkerCreateNew(&worker);
    SendFreeWorkersCountChange();
}

bool WorkersManager::CanDeleteWorker() const {
    // With a minimum of 3, a farm of four may lose one and a farm of three may not.
    return WorkersCount() > DB::WorkerSettings().WorkersMinimum;
}

bool WorkersManager::CanRemoveWorker(int id) const {
    return CanDeleteWorker() && TutorialManager::instance->TutorialWorker() != id;
}

void WorkersManager::DeleteWorker(FarmWorker& worker) {
    // Done while he is still in both lists, so that the building and the listeners deal with a
    // complete worker.
    if (worker.OnWork())
        SetWorkerFree(*worker.BuildingTarget(), worker);

    const WorkerState& saved = worker.SaveState();
    std::erase_if(_workers, [&](const Own<FarmWorker>& other) { return other.Get() == &worker; });
    // The record must go before the names are counted, or it would count itself and the name would
    // never be released. If another worker bears the same name, it stays in use.
    std::erase_if(_state->Workers, [&](const Own<WorkerState>& other) { return other.Get() == &saved; });
    // Both stay readable until the end of the frame.
    if (std::ranges::count(_state->Workers, saved.UniqueName, &WorkerState::UniqueName) == 0)
        _newcomers->RemoveUsingNameFromPool(saved.UniqueName);

    EventAggregator::instance->HandleWorkerRemoved(saved.id);
    SendWorkersCountChange();
    SendFreeWorkersCountChange();
}

void WorkersManager::RemoveLastWorker() {
    // Takes the one spawned last, without asking `CanRemoveWorker`.
    if (!_workers.empty())
        DeleteWorker(*_workers.back());
}

}  // namespace game
