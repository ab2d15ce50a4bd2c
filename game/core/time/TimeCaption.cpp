/*
 * Builds countdown captions from the largest unit down to seconds. GetTimeCaption makes whole
 * seconds of the time, offers each unit to a lambda that drops whatever exceeds `maxDetail`, and
 * joins the rest. The unit texts are terms named in the UI settings.
 */
#include <algorithm>
#include <vector>

#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/core/time/TimeUtils.h"

namespace game::TimeUtils {

std::string GetTimeCaption(float time, int maxDetail, bool prune, int size) {
    constexpr int Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;
    // Stays below the largest int, so the cast cannot overflow.
    constexpr float LongestTime = 2e9f;
    // Adding 0.99 before cutting off the fraction rounds up but leaves whole numbers alone: 1.5
    // gives 2, and 2.0 stays 2. Negative times count as 0.
    const int seconds = time > 0 ? static_cast<int>(std::min(time + 0.99f, LongestTime)) : 0;

    std::vector<std::string> parts;
    const auto write = [&](int number, const std::string& unit) {
        if (std::ssize(parts) < maxDetail)
            parts.push_back(fmt::format("{}<size={}%>{}<size=100%>", number, size, unit));
    };
    if (seconds >= Day)
        write(seconds / Day, DaysLocale());
    if (seconds >= Hour && seconds % Day != 0)
        write(seconds % Day / Hour, HoursLocale());
    if (seconds >= Minute && (seconds % Hour != 0 || !prune))
        write(seconds % Hour / Minute, MinutesLocale());
    // With `prune`, 3600 gives the hour alone and 0 gives an empty caption; without it, 0 still
    // shows zero seconds.
    if (seconds % Minute != 0 || !prune)
        write(seconds % Minute, SecondsLocale());
    // No-break spaces keep the units on one line.
    return fmt::to_string(fmt::join(parts, "\u00A0"));
}

std::string DaysLocale() {
    return LocalizationEngine::GetTerm(DB::UiSettings().DaysLocaleNoPoint);
}

std::string HoursLocale() {
    return LocalizationEngine::GetTerm(DB::UiSettings().HoursLocaleNoPoint);
}

std::string MinutesLocale() {
    return LocalizationEngine::GetTerm(DB::UiSettings().MinutesLocaleNoPoint);
}

std::string SecondsLocale() {
    return LocalizationEngine::GetTerm(DB::UiSettings().SecondsLocaleNoPoint);
}

}  // namespace game::TimeUtils
