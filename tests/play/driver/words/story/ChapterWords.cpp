// The chapters of the story.

#include "engine/script/Script.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Quests.h"
#include "game/interface/UIManager.h"
#include "game/player/GameController.h"
#include "game/player/PlayerState.h"
#include "game/scripting/LuaExtension.h"
#include "game/settings/notifications/UIWindowDialoguePlayer.h"
#include "game/story/narrative/NarrativeManager.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

using namespace game;

// Registers script words that move the story to a chapter, read the current one, test a condition
// and queue the dialogue about notifications. They reach the game's singletons when called, not
// when registered, so a scenario may use them only once these exist.
const Words chapterWords([](Script& script, Player& /*player*/) {
    script.Register("begin_chapter", [](std::string id) {
        // The story is told that the chapter before was the last one: order 5 stores 4. This comes
        // first, so that the manager activates and starts with it in place.
        GameController::Instance->PlayerState->NarrativeState.PreviousArcOrder =
            DB::instance->GameData.GetNarrativeArc(id).Order - 1;
        NarrativeManager::instance->Activate();
        NarrativeManager::instance->Start();
    });
    script.Register("chapter", [] { return NarrativeManager::instance->CurrentArc(); });
    script.Register("holds", [](std::string condition) { return LuaExtension::IsTrue(condition); });
    script.Register("ask_about_notifications", [] { UIManager::instance->EnqueueWindow<UIWindowDialoguePlayer>(); });
});

}  // namespace
}  // namespace play
