// What conversations can do to the interface as a whole.

#include "engine/ui/Canvas.h"
#include "game/interface/UIManager.h"
#include "game/interface/overlays/UIWindowBase.h"
#include "game/scripting/LuaRegistrator.h"

namespace game {
namespace {

void UnlockUI() {
    UIManager::instance->ClearClickTargets();
    if (UIWindowBase* window = UIManager::instance->TopWindow()) {
        window->IsIgnoreMissClick = false;
        window->CanBeClosed = true;
    }
}

const LuaRegistrator interfaceFunctions([](Script& script) {
    script.Register("clearClickTargets", [] { UIManager::instance->ClearClickTargets(); });
    script.Register("unlockUI", UnlockUI);
    script.Register("deactivateTop", [] { UIManager::instance->DeactivateTop(true); });
    script.Register("orbVisible", [](bool isVisible, std::string kind) {
        UIManager::instance->SetOrbsVisibleByType(kind, isVisible);
    });
    script.Register("showOrHideUi", [] {
        if (Canvas* canvas = UIManager::instance->BaseCanvas)
            canvas->SetOn(!canvas->IsOn());
    });
});

}  // namespace
}  // namespace game
