#pragma once

#include <functional>
#include <string_view>

namespace game {

/// What comes to the player unasked. A test of anything else switches it off, and has a farm on which nothing asks for
/// attention.
struct Unasked {
    static inline bool Quests = true, Hints = true, Letters = true, Offers = true;
    /// Whether the lesson of that name is given. One that isn't counts as completed.
    static inline std::function<bool(std::string_view name)> Lesson = [](std::string_view) { return true; };
};

}  // namespace game
