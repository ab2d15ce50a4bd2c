#pragma once

#include <functional>
#include <span>
#include <string_view>
#include <vector>

namespace game {

/// A command of the developers' console.
struct DebugCommand {
    using Arguments = std::span<const std::string_view>;

    std::string_view CommandId;
    std::string_view CommandDescription;
    /// Runs the command. Does nothing and returns false if the arguments are not the ones that it takes.
    std::function<bool(Arguments)> TryRun;

    /// The commands that act on the game.
    static std::vector<DebugCommand> InitializeCommands();
    /// Runs all commands whose id is within the line's first word and that take the other words. False for none.
    static bool TryRunLine(std::span<const DebugCommand> commands, std::string_view line);
    static DebugCommand WithoutArguments(std::string_view id, std::string_view description,
                                         std::function<void()> action);
};

}  // namespace game
