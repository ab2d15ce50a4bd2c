#include "game/configuration/DB.h"
#include "game/configuration/documents/Store.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/LevelManager.h"
#include "game/interface/flights/FlyAnimationsManager.h"
#include "game/player/GameController.h"
#include "game/player/PlayerState.h"
#include "game/scripting/LuaExtension.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

using namespace game;

void RunInGame(const std::string& code) {
    if (!LuaExtension::TryRun(code))
        throw std::runtime_error("the script has failed");
}

const Words economyWords([](Script& script, Player&) {
    script.Register("count", [](std::string item) { return InventoryManager::instance->Count(item); });
    script.Register("level", [] { return LevelManager::instance->CurrentLevel(); });
    script.Register("script", RunInGame);
    script.Register("set_count", [](std::string id, int count) {
        const cfg::Item& item = DB::instance->GameData.GetItem(id);
        InventoryManager::instance->Put(item, count - InventoryManager::instance->Count(item));
    });
    script.Register("earn", [](std::string id, int count) {
        const cfg::Item& item = DB::instance->GameData.GetItem(id);
        InventoryManager::instance->Put(item, count, false, true);
        FlyAnimationsManager::instance->RunAddAnyItemAnimation(item, {0, -200, 0}, true,
                                                               {.Type = FlyTypes::GroundDrop});
    });
    script.Register("reach_level", [](int level) {
        // A farm that leaps past the level at which the game asks for a rating has been asked.
        if (level >= DB::instance->GameData.RateSettings().PlayerLevel)
            GameController::Instance->PlayerState->RateState.IsShown = true;
        RunInGame(fmt::format("levelupvip({})", level - LevelManager::instance->CurrentLevel()));
    });
});

}  // namespace
}  // namespace play
