/*
 * Adds workers, puts them to work and frees them through `WorkersManager`, and checks that
 * everyone tells the same story about them. The check goes both ways: from each worker to his
 * building, then from each building to its workers, saved ids and points. Houses come last. Faults
 * are gathered as lines of text, so one call shows them all.
 */
#include "tests/support/FarmWorkers.h"

#include <spdlog/fmt/fmt.h>

#include "game/configuration/documents/Workers.h"
#include "game/farm/SceneManager.h"
#include "game/people/jobs/FarmHouse.h"
#include "game/people/workers/BuildingObjectBase.h"
#include "game/people/workers/WorkersManager.h"

namespace tests {

using namespace game;

FarmWorker& AddWorker(const std::string& skill, int level, const std::string& perk) {
    WorkersManager& workers = *WorkersManager::instance;
    // Only the look and the name come from chance; skill, level and perk are those asked for.
    const cfg::Worker& look = *workers.Newcomers().GetRandomWorker();
    WorkerPreview candidate;
    candidate.GeneratedWorkerId = look.Id;
    candidate.GeneratedName = workers.Newcomers().GetNextNameKey(look);
    candidate.GeneratedSkills = {{skill, level}};
    if (!perk.empty())
        candidate.GeneratedPerks = {perk};
    // Id 0 stands for no house when every bed is taken.
    const FarmHouse* house = workers.FindHouseWithFreeSlot();
    return *workers.GetWorker(workers.AddNewWorker(candidate, house ? house->Id() : 0, {}).id);
}

FarmWorker& Assign(FarmWorker& worker, SceneObjectBase& building) {
    // The cast to a reference throws `std::bad_cast` for an object that employs nobody. Slot 0 is
    // the first.
    WorkersManager::instance->SetTargetToWorker(dynamic_cast<BuildingObjectBase&>(building), worker, 0);
    return worker;
}

void Free(FarmWorker& worker) {
    // A worker without work has no building to be freed from, so a second call does nothing.
    if (worker.OnWork())
        WorkersManager::instance->SetWorkerFree(*worker.BuildingTarget(), worker);
}

std::vector<std::string> WorkerDisagreements() {
    std::vector<std::string> faults;
    // Takes the condition that should hold, and writes a line only where it does not.
    const auto expect = [&](bool holds, std::string_view kind, int id, std::string_view fault) {
        if (!holds)
            faults.push_back(fmt::format("{} {} {}", kind, id, fault));
    };
    const WorkersManager& workers = *WorkersManager::instance;
    expect(workers.WorkersCount() == workers.WorkersViewsCount(), "of", workers.WorkersCount(),
           "saved workers, another number stands on the farm");

    for (FarmWorker* worker : workers.GetTotalWorkers()) {
        const IWorkersTarget* building = worker->BuildingTarget();
        const int id = worker->WorkerId();
        // The bonus belongs to work at a building, so it must be back at zero for a free worker.
        expect(building || worker->BonusEfficiency == 0, "worker", id, "is free, but his perk acts");
        if (!building)
            continue;
        // The projection compares the plain pointers behind the building's references; being
        // listed twice is as wrong as not at all.
        expect(std::ranges::count(building->GetWorkers(), worker, &Ref<FarmWorker>::Get) == 1, "worker", id,
               "is not listed once at his building");
        expect(building->GetWorker(building->GetWorkerSlot(id)) == worker, "worker", id, "has no slot");
        // Holds in three cases: the building has no points, the worker stands at one, or none is
        // left to take.
        expect(building->WorkerPoints().empty() || building->FindWorkerPointWith(worker) ||
                   !building->FindNextWorkerPointOrNull(),
               "worker", id, "has not taken a free point");
    }

    for (BuildingObjectBase* building : SceneManager::instance->GetObjectsByType<BuildingObjectBase>()) {
        const int id = building->Id();
        std::vector<int> ids;
        for (const FarmWorker* worker : building->GetWorkers()) {
            // An empty entry is reported here and noted as -1, so that the lists below can still
            // be compared.
            expect(worker && worker->BuildingTarget() == building, "building", id, "lists a stranger");
            ids.push_back(worker ? worker->WorkerId() : -1);
        }
        // Order counts too: ids 3, 5 do not equal 5, 3.
        expect(ids == building->BuildingWorkerIds(), "building", id, "has saved other workers");
        // One worker is let through even where the building's maximum is 0.
        expect(std::ssize(ids) <= std::max(1, building->MaxWorkersCount()), "building", id, "has too many workers");
        for (const WorkerTargetPoint* point : building->WorkerPoints())
            expect(!point->Worker || point->Worker->BuildingTarget() == building, "building", id,
                   "keeps a point taken");
    }

    // Free slots fall below zero when more people live in a house than it has beds.
    for (const FarmHouse* house : SceneManager::instance->GetObjectsByType<FarmHouse>())
        expect(workers.FreeHouseSlots(*house) >= 0, "house", house->Id(), "has more people than beds");
    return faults;
}

}  // namespace tests
