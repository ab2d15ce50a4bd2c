#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "engine/script/Script.h"
#include "game/core/BaseManager.h"

namespace game {

/// Answers the conditions of documents and runs the statements of conversations. What goes wrong in a script is
/// logged, and never reaches the caller. `LuaRegistrator` says what scripts can call.
class LuaExtension : public BaseManager<LuaExtension> {
public:
    LuaExtension();

    /// With aliases replaced. An empty condition holds, and one that fails doesn't. Each is compiled only once.
    static bool IsTrue(std::string_view condition);
    /// False where it has failed; what it did until then stays done.
    static bool TryRun(std::string_view code);

private:
    Script _script;
    /// None for one that doesn't compile.
    std::map<std::string, std::optional<Script::Expression>, std::less<>> _conditions;
};

}  // namespace game
