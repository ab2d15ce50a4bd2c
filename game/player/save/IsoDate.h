#pragma once

#include <optional>
#include <string>

#include "game/core/time/TimeUtils.h"

namespace game {

/// "2030-06-03T12:00:00Z", with the fraction of a second where there is one.
std::string FormatIsoDate(DateTime date);
/// Also with an offset like "+02:00" in place of the "Z", or with neither. None for any other text.
std::optional<DateTime> ParseIsoDate(const std::string& text);

}  // namespace game
