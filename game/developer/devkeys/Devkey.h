#pragma once

#include <string_view>
#include <vector>

namespace game {

/// A button of the developer window. One line in any `.cpp` file adds it:
///
///     const Devkey beehive("Windows", "Beehive", [] { UIManager::instance->EnqueueWindow<UIWindowBeehive>(); });
class Devkey {
public:
    /// Whether F1 shows the window: with `--devkeys` and in scenarios, never for a player.
    static inline bool AreAllowed = false;

    Devkey(std::string_view category, std::string_view name, void (*action)());
    Devkey(const Devkey&) = delete;

    /// All buttons, sorted by category, then by name.
    static std::vector<const Devkey*> All();

    const std::string_view Category;
    const std::string_view Name;
    void (*const Action)();
};

}  // namespace game
