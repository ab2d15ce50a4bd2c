// What conversations can do to factories, fields and pastures.

#include "game/production/ProductionManager.h"
#include "game/production/models/FarmFactory.h"
#include "game/production/models/FarmField.h"
#include "game/production/models/FarmPasture.h"
#include "game/scripting/LuaRegistrator.h"

namespace game {
namespace {

/// Leaves all that is in production so many seconds, also what had fewer.
void LeaveSeconds(const auto& buildings, float rest) {
    for (ProductionObjectBase* building : buildings)
        building->SetTimeLeft(rest);
}

const LuaRegistrator productionFunctions([](Script& script) {
    script.Register("speedUpAnimals",
                    [](float rest) { LeaveSeconds(ProductionManager::instance->FarmPastures(), rest); });
    script.Register("speedUpDevices",
                    [](float rest) { LeaveSeconds(ProductionManager::instance->ProductionDevices(), rest); });
    script.Register("speedUpCrops",
                    [](float rest) { LeaveSeconds(ProductionManager::instance->FarmFields(), rest + 0.01f); });
});

}  // namespace
}  // namespace game
