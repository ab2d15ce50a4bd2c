#include <deque>

#include "bench/Bench.h"
#include "engine/time/WallClock.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/economy/InventoryManager.h"
#include "game/farm/SceneManager.h"
#include "game/people/workers/FarmWorker.h"
#include "game/player/GameController.h"
#include "game/player/PlayerState.h"
#include "game/production/ProductionManager.h"
#include "game/production/models/FarmFactory.h"
#include "game/production/models/FarmField.h"
#include "game/production/models/FarmPasture.h"
#include "game/start/Session.h"

namespace bench {
namespace {

using namespace game;

/// Empties every building, and fills all its places, cells and animals with work.
void StartAllProduction() {
    const GameData& documents = DB::instance->GameData;
    for (FarmFactory* kitchen : ProductionManager::instance->ProductionDevices()) {
        kitchen->TryCollectAll();
        kitchen->BuildingState().Slot.CurrentQueueSlots = DB::ProductionSettings().MaximumSlotCount;
        while (kitchen->TryQueue(documents.GetRecipe("Recipe_EggBoiled")) == ProductionResult::Done) {
        }
    }
    for (FarmField* field : ProductionManager::instance->FarmFields()) {
        for (int cell = 0; cell < field->CellsCount(); ++cell) {
            field->Cell(cell).Unlocked = true;
            field->TryCollect(cell);
            field->TryStartNew(documents.GetRecipe("Recipe_Wheat"), cell);
        }
    }
    for (FarmPasture* pasture : ProductionManager::instance->FarmPastures()) {
        for (int animal = 0; animal < pasture->AnimalCount(); ++animal)
            pasture->CollectFromAnimal(animal);
    }
}

const Measurement production("production", [] {
    constexpr int Buildings = 2000;
    DB::Load();
    SimulatedWallClock time{std::chrono::sys_days(std::chrono::year(2030) / 6 / 3)};
    Session session;
    PlayerState& state = session.Detach(PlayerState::LoadDefault());
    state.LevelManagerState.Level = 1000;
    state.InventoryState.Inventory = {{InventoryManager::InventorySpace().Id, 10'000'000}, {"Egg", 1'000'000}};
    GameController::Instance->Initialize();

    // More than the land and its houses hold, so they stand on one spot and their workers are on no list.
    std::deque<WorkerState> hired(Buildings);
    std::vector<Own<FarmWorker>> workers;
    for (WorkerState& worker : hired) {
        const char* kind = std::array{"EggFabric", "Field", "Henhouse"}[workers.size() % 3];
        SceneManager& scene = *SceneManager::instance;
        auto& building = dynamic_cast<ProductionObjectBase&>(
            scene.AddObject(scene.GetNextDynamicId(), *scene.GetDataByName(kind), {}, RotationType::Left));
        worker.dataId = state.WorkerState.Workers.at(0)->dataId;
        building.RegisterWorker(*workers.emplace_back(Make<FarmWorker>(worker)), 0);
    }

    const auto settle = [] { ProductionManager::instance->Settle(TimeUtils::CurrentUnixTime()); };
    StartAllProduction();
    Report("production.tick", Microseconds(settle), "us");

    std::vector<double> months;
    for (int month = 0; month < 5; ++month) {
        time.Advance(std::chrono::days(30));
        months.push_back(MedianMilliseconds(1, settle));
        StartAllProduction();
        Object::DestroyReleased();
    }
    std::ranges::sort(months);
    Report("production.catch_up", months[months.size() / 2], "ms");
});

}  // namespace
}  // namespace bench
