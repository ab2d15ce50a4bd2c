// What conversations can do to factories, fields and pastures.

#include "game/interface/UIManager.h"
#include "game/production/ProductionManager.h"
#include "game/production/factory/UIWindowMix.h"
#include "game/production/models/FarmFactory.h"
#include "game/production/models/FarmField.h"
#include "game/production/models/FarmPasture.h"
#include "game/production/views/UIOrbGroupProduction.h"
#include "game/scripting/LuaRegistrator.h"

namespace game {
namespace {

/// Leaves all that is in production so many seconds, also what had fewer.
void LeaveSeconds(const auto& buildings, float rest) {
    for (ProductionObjectBase* building : buildings)
        building->SetTimeLeft(rest);
}

/// For trying out: whether a tap on the products over a building collects them.
void CollectFromOrbs(bool canCollect) {
    for (UIOrbGroupProduction* orb : UIManager::instance->OrbsRoot->GetAllBelow<UIOrbGroupProduction>(Search::All))
        orb->ToggleCollectionFromOrb(canCollect);
}

void Blackout(bool state) {
    if (auto* window = dynamic_cast<UIWindowMix*>(UIManager::instance->TopWindow()))
        window->Blackout(state);
}

const LuaRegistrator productionFunctions([](Script& script) {
    script.Register("collectFromOrbs", CollectFromOrbs);
    script.Register("blackout", Blackout);
    script.Register("speedUpAnimals",
                    [](float rest) { LeaveSeconds(ProductionManager::instance->FarmPastures(), rest); });
    script.Register("speedUpDevices",
                    [](float rest) { LeaveSeconds(ProductionManager::instance->ProductionDevices(), rest); });
    script.Register("speedUpCrops",
                    [](float rest) { LeaveSeconds(ProductionManager::instance->FarmFields(), rest + 0.01f); });
});

}  // namespace
}  // namespace game
