#pragma once

#include "engine/script/Script.h"
#include "game/Game.h"

namespace game {

/// Gives conditions and conversations a room's functions, from any `.cpp` file:
///
///     const LuaRegistrator hiveFunctions([](Script& script) {
///         script.Register("jars", [] { return BeehiveManager::instance->Jars(); });
///     });
///
/// The content check learns from `developer/checker/Conditions.cpp` what a function's argument has to name.
struct LuaRegistrator {
    explicit LuaRegistrator(void (*addFunctions)(Script& script));

    /// Those of all rooms.
    static void RegisterFunctions(Script& script);
};

}  // namespace game
