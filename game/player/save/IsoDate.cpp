/*
 * Writes moments as ISO 8601 text in UTC and reads such text back, also with another offset from
 * UTC. The date is handled here, while time of day and offset go through the configuration's
 * duration functions.
 */
#include "game/player/save/IsoDate.h"

#include <cstdio>

#include <fmt/format.h>

#include "game/configuration/files/Durations.h"

namespace game {

std::string FormatIsoDate(DateTime date) {
    const auto midnight = std::chrono::floor<std::chrono::days>(date);
    const std::chrono::year_month_day day(midnight);
    return fmt::format("{:04}-{:02}-{:02}T{}Z", static_cast<int>(day.year()), static_cast<unsigned>(day.month()),
                       static_cast<unsigned>(day.day()), cfg::FormatDuration(date - midnight));
}

std::optional<DateTime> ParseIsoDate(const std::string& text) {
    unsigned year = 0, month = 0, dayOfMonth = 0;
    int timeStart = 0;
    // `%n` isn't counted in the result, and it is reached only if the "T" matched. So a start of 0
    // means that the time is missing.
    if (std::sscanf(text.c_str(), "%4u-%2u-%2uT%n", &year, &month, &dayOfMonth, &timeStart) != 3 || timeStart == 0)
        return std::nullopt;
    const auto day =
        std::chrono::year(static_cast<int>(year)) / std::chrono::month(month) / std::chrono::day(dayOfMonth);

    const std::string_view rest = std::string_view(text).substr(timeStart);
    // Searches after the "T" only, where the dashes of the date can't be taken for a sign.
    const size_t zoneStart = std::min(rest.find_first_of("Z+-"), rest.size());
    const std::string_view zone = rest.substr(zoneStart);
    const auto time = cfg::ParseDuration(rest.substr(0, zoneStart));
    // A plus is cut off, a minus stays with the offset. No zone counts as UTC.
    const auto offset = cfg::ParseDuration(zone.empty() || zone == "Z" ? "0" : zone.substr(zone[0] == '+' ? 1 : 0));

    constexpr std::chrono::days oneDay(1);
    if (!day.ok() || !time || !offset || *time >= oneDay || std::chrono::abs(*offset) >= oneDay)
        return std::nullopt;
    // Local time minus offset is UTC: 12:00 at two hours ahead becomes 10:00. The result may fall
    // on a neighbouring day.
    return std::chrono::sys_days(day) + std::chrono::round<Ticks>(*time - *offset);
}

}  // namespace game
