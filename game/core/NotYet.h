#pragma once

#include <string_view>

namespace game {

/// Marks the neutral answer of a feature that isn't built yet, as "room: question". Logs each question once.
void NotYet(std::string_view question);

}  // namespace game
