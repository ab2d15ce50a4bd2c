// What conversations can ask of the heads-up display.

#include "game/hud/UIHUD.h"
#include "game/interface/UIManager.h"
#include "game/scripting/LuaRegistrator.h"

namespace game {
namespace {

void PresentButton(void (UIHUD::*present)()) {
    if (UIHUD* hud = UIManager::instance->HUD)
        (hud->*present)();
    UIManager::instance->HideDevkeys();
}

const LuaRegistrator presentingFunctions([](Script& script) {
    script.Register("showJournal", [] { PresentButton(&UIHUD::PresentJournal); });
    script.Register("showDaily", [] { PresentButton(&UIHUD::PresentDaily); });
});

}  // namespace
}  // namespace game
