// What conversations can ask of the order board's window.

#include "game/interface/UIManager.h"
#include "game/orders/window/UIWindowRequestList.h"
#include "game/scripting/LuaRegistrator.h"

namespace game {
namespace {

const LuaRegistrator windowFunctions([](Script& script) {
    script.Register("updateRequestsContent", [] {
        if (auto* window = UIManager::instance->GetTop<UIWindowRequestList>())
            window->UpdateStickersContent(true);
    });
});

}  // namespace
}  // namespace game
