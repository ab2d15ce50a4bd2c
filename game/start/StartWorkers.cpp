#include "game/start/StartWorkers.h"

#include "game/farm/SceneManager.h"
#include "game/people/jobs/FarmHouse.h"
#include "game/people/workers/BuildingObjectBase.h"
#include "game/people/workers/WorkersManager.h"
#include "game/player/GameController.h"
#include "game/player/PlayerState.h"

namespace game {
namespace {

/// Which of the configured talents, looks and names the first worker has: the same position in all three lists.
constexpr int FirstWorkerChoice = 2;
/// Of the two who follow, in the order of those lists.
constexpr std::string_view StartWorkplaces[] = {"Henhouse", "EggFabric"};

void AddFirstWorker(WorkerManagerState& workers) {
    const auto preview = NewWorkers::CreatePregenWorkerConfig(FirstWorkerChoice, FirstWorkerChoice, FirstWorkerChoice);
    NewWorkers(workers).AddNewWorkerState(*preview, FarmHouse::FirstHouseId);
}

[[maybe_unused]] const auto handedIn = PlayerState::AddFirstWorker = AddFirstWorker;

}  // namespace

void HireStartWorkers() {
    WorkersManager& workers = *WorkersManager::instance;
    if (GameController::Instance->PlayerState->WorkerState.WorkerCounter != 1)
        return;
    for (int choice = 0; choice < std::ssize(StartWorkplaces); ++choice) {
        const FarmHouse* house = workers.FindHouseWithFreeSlot();
        const auto workplaces = SceneManager::instance->GetObjectsByDataId<BuildingObjectBase>(StartWorkplaces[choice]);
        if (!house || workplaces.empty())
            continue;
        const int id = workers.AddNewPregenWorker(choice, choice, choice, house->Id(), {}).id;
        workers.TrySetWorker(*workplaces.front(), false, {}, id, 0);
    }
}

}  // namespace game
