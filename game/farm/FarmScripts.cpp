// What conditions and conversations can ask of the farm.

#include "game/core/NotYet.h"
#include "game/scripting/LuaRegistrator.h"

namespace game {
namespace {

const LuaRegistrator farmFunctions([](Script& script) {
    script.Register("have_building", [] {
        NotYet("farm: does the player have a building");
        return false;
    });
});

}  // namespace
}  // namespace game
