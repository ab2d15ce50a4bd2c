// What conditions and conversations can ask of the orders.

#include "game/core/NotYet.h"
#include "game/scripting/LuaRegistrator.h"

namespace game {
namespace {

const LuaRegistrator orderFunctions([](Script& script) {
    script.Register("ordersCount", [] {
        NotYet("orders: how many were created or completed");
        return 0;
    });
});

}  // namespace
}  // namespace game
