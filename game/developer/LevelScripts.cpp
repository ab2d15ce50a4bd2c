// Script functions with which testers climb levels.

#include "game/core/CheatManager.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/LevelManager.h"
#include "game/economy/counters/CountPanels.h"
#include "game/people/CharacterManager.h"
#include "game/people/heroes/HeroPresentation.h"
#include "game/scripting/LuaRegistrator.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

void RiseTo(float level, bool showWindow) {
    // Set before the early return, so the mode changes even when no level is gained, and it stays
    // as the last call left it.
    CheatManager::LightModeOn = !showWindow;
    LevelManager& levels = *LevelManager::instance;
    if (levels.CurrentLevel() >= level || levels.IsTopLevel())
        return;
    // Each round puts in what the current level still lacks, so the loop ends only because `Put`
    // raises the level. The top level stops it when the target lies higher.
    while (levels.CurrentLevel() < level && !levels.IsTopLevel())
        InventoryManager::instance->Put(InventoryManager::Experience(), std::max(levels.MissingExperience(), 0));
    levels.StartLevelupAnimation(showWindow);
}

// `leveluptarget` takes a level, the other two a number of levels: at level 5, `levelup` with 2
// climbs to 7, while `leveluptarget` with 2 gains nothing.
const LuaRegistrator levelFunctions([](Script& script) {
    script.Register("leveluptarget", [](float level) { RiseTo(level, true); });
    script.Register("levelup", [](float count) { RiseTo(LevelManager::instance->CurrentLevel() + count, true); });
    script.Register("levelupvip", [](float count) {
        RiseTo(LevelManager::instance->CurrentLevel() + count, false);
        CharacterManager::instance->Presentation().SkipPresentation();
        TutorialManager::instance->TutorStop();
    });
    script.Register("almostlevelup", [] {
        // One point short of the next level: 40 missing gives 39, and 0 missing gives 0, not -1.
        InventoryManager::instance->Put(InventoryManager::Experience(),
                                        std::max(LevelManager::instance->MissingExperience() - 1, 0));
        if (ExperienceCountPanel* bar = LevelManager::instance->ExperienceBar)
            bar->UpdateExperiencePanel(true, LevelManager::instance->ExperienceProgress());
    });
});

}  // namespace
}  // namespace game
