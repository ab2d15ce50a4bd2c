/*
 * Runs conditions and statements in one shared Script, which the constructor fills with the
 * registered functions, and turns a ContentError into a warning and false.
 */
#include "game/scripting/LuaExtension.h"

#include <spdlog/spdlog.h>

#include "engine/core/Strings.h"
#include "game/configuration/DB.h"
#include "game/scripting/LuaRegistrator.h"

namespace game {

LuaExtension::LuaExtension() {
    LuaRegistrator::RegisterFunctions(_script);
}

bool LuaExtension::IsTrue(std::string_view condition) {
    if (Trim(condition).empty())
        return true;
    LuaExtension& lua = *instance;
    try {
        auto known = lua._conditions.find(condition);
        if (known == lua._conditions.end()) {
            // The empty entry goes in before Compile. If that throws, the entry stays, and later
            // calls return false without compiling or warning again. The key is the condition as
            // written, before aliases are replaced.
            known = lua._conditions.emplace(condition, std::nullopt).first;
            known->second = lua._script.Compile(DB::instance->ReplaceAliases(condition), "condition");
        }
        return known->second && lua._script.IsTrue(*known->second);
    } catch (const ContentError& error) {
        spdlog::warn("\"{}\" counts as false: {}", condition, error.what());
        return false;
    }
}

bool LuaExtension::TryRun(std::string_view code) {
    try {
        instance->_script.Run(code, "script");
        return true;
    } catch (const ContentError& error) {
        spdlog::warn("\"{}\" has failed: {}", code, error.what());
        return false;
    }
}

}  // namespace game
