#pragma once

#include "game/configuration/DB.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/economy/InventoryManager.h"
#include "game/production/ProductionManager.h"
#include "game/production/models/FarmFactory.h"
#include "game/production/models/FarmField.h"
#include "game/production/models/FarmPasture.h"
#include "tests/support/FarmWorkers.h"
#include "tests/support/StandingFarm.h"

namespace tests {

inline const cfg::Recipe& RecipeFor(const std::string& item) {
    return DB::instance->GameData.GetRecipe("Recipe_" + item);
}

/// A farm of a high level with a large, empty storage, a field, and the kitchen and henhouse that every farm has.
/// Nobody works there yet.
struct WorkingFarm : StandingFarm {
    WorkingFarm() : StandingFarm(15) {
        (*this)->State.InventoryState.Inventory = {{InventoryManager::InventorySpace().Id, 1000}};
        PutOnFarm("Field");
    }

    // These three are other objects after `Reopen`.
    static FarmFactory& Kitchen() { return *Scene().GetObjectsByDataId<FarmFactory>("EggFabric").at(0); }
    static FarmField& Field() { return *Scene().GetObjectsByDataId<FarmField>("Field").at(0); }
    static FarmPasture& Hens() { return *Scene().GetObjectsByDataId<FarmPasture>("Henhouse").at(0); }

    /// Puts a worker without a skill into a building: nothing is made faster or slower than its document says.
    static FarmWorker& Staff(SceneObjectBase& building) { return Assign(AddWorker("None"), building); }

    /// Lets time pass in one leap, and then runs one frame of no length.
    void Pass(std::chrono::milliseconds time) {
        (*this)->Time.Advance(time);
        RunFrames(1, 0);
    }
    void LeaveSpaceFor(int things) {
        Give(InventoryManager::InventorySpace().Id, InventoryManager::instance->UsedSpace() + things);
    }
};

}  // namespace tests
