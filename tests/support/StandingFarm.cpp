#include "tests/support/StandingFarm.h"

#include "game/configuration/DB.h"
#include "game/farm/land/ExpansionsManager.h"
#include "game/people/workers/WorkersManager.h"

namespace tests {

const cfg::SceneObject& Document(std::string_view sceneObjectId) {
    return DB::instance->GameData.GetSceneObject(sceneObjectId);
}

StandingFarm::StandingFarm(int level) {
    _farm.emplace();  // for the configuration, from which a new game is made
    Reopen([&](PlayerState& saved) {
        saved = PlayerState::LoadDefault();
        saved.LevelManagerState.Level = level;
    });
}

int StandingFarm::Holds(const std::string& itemId) {
    return _farm->State.InventoryState.Inventory[itemId];
}

void StandingFarm::Give(const std::string& itemId, int count) {
    _farm->State.InventoryState.Inventory[itemId] = count;
}

void StandingFarm::Reopen(const std::function<void(PlayerState& saved)>& edit) {
    PlayerState saved = SaveFormat::FromBson(SaveFormat::ToBson(_farm->State));
    if (edit)
        edit(saved);
    const auto passed = WallClock::Now() - TestFarm::StartDate;
    _farm.emplace(std::move(saved));
    _farm->Time.Advance(passed);
    Scene().LoadSceneObjects();
    ExpansionsManager::instance->Load(nullptr);
    WorkersManager::instance->SpawnWorkersOnLoad();
    WorkersManager::instance->LoadWorkerAssignments();
}

}  // namespace tests
