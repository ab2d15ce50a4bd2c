#pragma once

#include "engine/script/Script.h"
#include "game/Game.h"

namespace game {

/// Gives conditions and conversations a room's functions, from any `.cpp` file:
///
///     const LuaRegistrator hiveFunctions([](Script& script) {
///         script.Register("jars", [] { return BeehiveManager::instance->Jars(); });
///     });
struct LuaRegistrator {
    explicit LuaRegistrator(void (*addFunctions)(Script& script));

    /// Those of all rooms.
    static void RegisterFunctions(Script& script);
};

}  // namespace game
