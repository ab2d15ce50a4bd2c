/*
 * Converts between the text form of times and seconds. ParseDuration splits off the sign and the
 * days and leaves the rest to ParseTimeOfDay, while the small Take functions shorten the view from
 * the front as they succeed. FormatDuration goes the other way through whole ticks.
 */
#include "game/configuration/files/Durations.h"

#include <cmath>

#include <fmt/format.h>

#include "engine/core/Strings.h"

namespace cfg {
namespace {

constexpr int SecondsPerDay = 24 * 60 * 60;
constexpr int TicksPerSecond = 10'000'000;
/// More would not fit into 64 bits of ticks.
constexpr int MostDays = 10'000'000;

bool TakeSign(std::string_view& text, char sign) {
    const bool isThere = text.starts_with(sign);
    text.remove_prefix(isThere);
    return isThere;
}

/// Takes one to eight digits off the front, if their number is below `limit`.
bool TakeNumber(std::string_view& text, int limit, int& number) {
    // With nothing but digits the search returns npos, which min turns into the length. Eight
    // digits at most keep the number within an int.
    const size_t digits = std::min(text.find_first_not_of("0123456789"), text.size());
    if (digits == 0 || digits > 8)
        return false;
    number = 0;
    for (const char digit : text.substr(0, digits))
        number = number * 10 + (digit - '0');
    text.remove_prefix(digits);
    return number < limit;
}

std::optional<double> ParseTimeOfDay(std::string_view text) {
    int hours = 0, minutes = 0, seconds = 0, fraction = 0;
    if (!TakeNumber(text, 24, hours) || !TakeSign(text, ':') || !TakeNumber(text, 60, minutes))
        return std::nullopt;
    size_t fractionDigits = 0;
    if (TakeSign(text, ':')) {
        if (!TakeNumber(text, 60, seconds))
            return std::nullopt;
        if (TakeSign(text, '.')) {
            // The number of digits gives the fraction its scale, so leading zeros count: ".05" is
            // 5 / 10^2.
            fractionDigits = text.size();
            if (fractionDigits > 7 || !TakeNumber(text, TicksPerSecond, fraction))
                return std::nullopt;
        }
    }
    if (!text.empty())
        return std::nullopt;
    return hours * 3600 + minutes * 60 + seconds + fraction / std::pow(10.0, fractionDigits);
}

}  // namespace

std::optional<std::chrono::duration<double>> ParseDuration(std::string_view text) {
    text = engine::Trim(text);
    const int sign = TakeSign(text, '-') ? -1 : 1;
    const size_t colon = text.find(':');

    int days = 0;
    // Days are present if there is no colon at all, or if a dot comes before the first one. In
    // "12:30:15.25" the dot follows the colon and belongs to the seconds.
    if ((colon == text.npos || text.find('.') < colon) && !TakeNumber(text, MostDays, days))
        return std::nullopt;
    std::optional<double> timeOfDay;
    if (text.empty())
        timeOfDay = 0;
    else if (text.find(':') == colon || TakeSign(text, '.'))
        timeOfDay = ParseTimeOfDay(text);
    if (!timeOfDay)
        return std::nullopt;
    return std::chrono::duration<double>(sign * (static_cast<double>(days) * SecondsPerDay + *timeOfDay));
}

// Rounds to ticks before splitting, so that 59.99999999 seconds carry over into "00:01:00" instead
// of showing 60 seconds. Ten million days are 8.64e18 ticks, just within a long long.
std::string FormatDuration(std::chrono::duration<double> duration) {
    const long long ticks = std::llround(std::abs(duration.count()) * TicksPerSecond);
    const long long seconds = ticks / TicksPerSecond;
    std::string text = duration.count() < 0 ? "-" : "";
    if (seconds >= SecondsPerDay)
        text += fmt::format("{}.", seconds / SecondsPerDay);
    text += fmt::format("{:02}:{:02}:{:02}", seconds / 3600 % 24, seconds / 60 % 60, seconds % 60);
    if (ticks % TicksPerSecond != 0)
        text += fmt::format(".{:07}", ticks % TicksPerSecond);
    return text;
}

}  // namespace cfg
