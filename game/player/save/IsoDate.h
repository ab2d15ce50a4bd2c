#pragma once

#include <optional>
#include <string>

#include "game/core/time/TimeUtils.h"

namespace game {

/// The date as "2030-06-03T12:00:00Z", with the fraction of a second where there is one.
std::string FormatIsoDate(DateTime date);
/// Reads a date as `FormatIsoDate` writes it. It may also end with an offset like "+02:00" in place of the "Z", or with
/// neither. Any other text gives none.
std::optional<DateTime> ParseIsoDate(const std::string& text);

}  // namespace game
