/*
 * Collects the functions that registrators hand over on construction and later applies them to a
 * script in the same order.
 */
#include "game/scripting/LuaRegistrator.h"

#include <vector>

namespace game {
namespace {

// Being local, the list is created on first use, so registrators in other files can add to it
// during static initialization in any order.
std::vector<void (*)(Script&)>& Registrations() {
    static std::vector<void (*)(Script&)> registrations;
    return registrations;
}

}  // namespace

LuaRegistrator::LuaRegistrator(void (*addFunctions)(Script& script)) {
    Registrations().push_back(addFunctions);
}

void LuaRegistrator::RegisterFunctions(Script& script) {
    for (const auto addFunctions : Registrations())
        addFunctions(script);
}

}  // namespace game
