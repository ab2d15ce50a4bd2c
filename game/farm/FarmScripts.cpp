// What conditions and conversations can ask of the farm, and do to it.

#include "game/configuration/DB.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/farm/BuildingsManager.h"
#include "game/farm/SceneManager.h"
#include "game/farm/land/ExpansionsManager.h"
#include "game/farm/models/ConstructionSpot.h"
#include "game/farm/scene/ObjectCounts.h"
#include "game/farm/traffic/MovingCarsManager.h"
#include "game/player/state/SceneStates.h"
#include "game/scripting/LuaRegistrator.h"

namespace game {
namespace {

// Registers the functions through which Lua scripts query and change the farm: they count
// buildings, unlock plots, hold back traffic, hurry construction and begin placing an object. The
// lambdas look up a manager's `instance` only when a script calls them, so the managers need not
// exist yet at registration. Scripts find a function by its string, so renaming one here breaks
// the content that calls it.
void StartPlacing(const std::string& key, const std::string& previewKey, int x, int y) {
    SceneManager::instance->Edit().CreatePreviewSceneObject(key, previewKey, {x, y}, true, Vec3(0),
                                                            cfg::SceneZone::None, Sources::FromShop);
}

/// Leaves each site so many seconds, also one that had fewer.
void SpeedUpBuildings(float rest) {
    // With a `rest` of 10, a site that has 100 seconds left gets a delta of 89.99, and one that
    // has 4 left gets -6.01. Because of the extra 0.01, a `rest` of 0 still leaves a moment on the
    // timer.
    for (const ConstructionSpot* site : SceneManager::instance->GetObjectsByType<ConstructionSpot>())
        site->ConstructionState().TimerState.Delta(site->TimeLeft() - (rest + 0.01f));
}

const LuaRegistrator farmFunctions([](Script& script) {
    script.Register("have_building",
                    [](std::string id) { return ObjectCounts::Count(DB::instance->GameData.GetSceneObject(id)) > 0; });
    script.Register("expansionUnlocked", [](std::string id) { return ExpansionsManager::instance->IsUnlocked(id); });
    // Shares its method with the free variant below; only the flag tells them apart.
    script.Register("UnlockExpansion", [](std::string id) { ExpansionsManager::instance->UnlockExpansion(id, false); });
    script.Register("unlockExpansionFree",
                    [](std::string id) { ExpansionsManager::instance->UnlockExpansion(id, true); });
    script.Register("clearRoad", [](int seconds) { MovingCarsManager::instance->StopSpawnCarsForTime(seconds); });
    script.Register("initTrash", [] { ExpansionsManager::instance->InitializeTrash(); });

    // Goes through the edit session as something from the shop, not through the `SceneManager`
    // method of the same name.
    script.Register("CreateSceneObject",
                    [](std::string key, std::string previewKey, int x, int y) { StartPlacing(key, previewKey, x, y); });
    // Holds until `SceneManager::Initialize` reads the range from the settings again.
    script.Register("b_range", [](int rings) { SceneManager::instance->SearchRange = rings; });
    script.Register("speedUpBuildings", [](float rest) { SpeedUpBuildings(rest); });
    script.Register("changeCommunalCapacity",
                    [](int change) { BuildingsManager::instance->IncrementCommunalCapacity(change); });
    script.Register("incrementCommunalCount",
                    [](int change) { BuildingsManager::instance->IncrementCommunalCount(change); });
});

}  // namespace
}  // namespace game
