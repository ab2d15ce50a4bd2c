#pragma once

#include <deque>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Describe.h"
#include "engine/core/Object.h"
#include "game/core/time/TimeUtils.h"

// What saved records are made of. A record holds data only, and what its description lists is saved under those names:
// renaming a member loses it from every save, while a new member is simply missing from older ones and keeps its
// default. Records that others point to are Objects and stand in an `Own`; the lists of those have no empty entries.

namespace game {

template <class Value>
using IdMap = std::map<std::string, Value, std::less<>>;
using IdSet = std::set<std::string, std::less<>>;

/// A length of time. `count()` gives seconds.
using TimeSpan = std::chrono::duration<double>;

/// Stands for "never".
constexpr DateTime MinDateTime = std::chrono::sys_days(std::chrono::year(1) / 1 / 1);

}  // namespace game
