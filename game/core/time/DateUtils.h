#pragma once

#include <chrono>
#include <cstdint>
#include <string>
#include <vector>

#include "game/core/time/TimeUtils.h"

/// Fixed times of day, and the moments at which they come round. Moments are milliseconds since 1970.
namespace game::DateUtils {

/// A time of day, as the time since the day began in UTC.
using TimeMark = std::chrono::milliseconds;

/// Reads times of day like "18:30", which are meant on the device's clock, and sorts them. A text that is no time is
/// left out.
std::vector<TimeMark> GetTimeSpans(const std::vector<std::string>& dates);

// These three take times of day in any order, and give the moments at which they come round. The first two throw where
// there are none.

/// The moment of the first mark at or after `time`.
int64_t GetNearestTimeStamp(std::vector<TimeMark> timeMarks, int64_t time);
/// Like `GetNearestTimeStamp`, but never on the next day: after the day's last mark, it is that one.
int64_t GetNearestTimeStampRetention(std::vector<TimeMark> timeMarks, int64_t time);
/// The moments at which each mark comes round once, from `fromTime` on.
std::vector<int64_t> NextTimeMarks(std::vector<TimeMark> timeMarks, int64_t fromTime);

/// How far the device's clock is ahead of UTC at present.
std::chrono::seconds ZoneOffset();
/// Now as the device's calendar and clock show it: not a moment, but a date and a time of day.
DateTime LocalNow();
/// The midnight before a time.
inline DateTime DateOf(DateTime time) {
    return std::chrono::floor<std::chrono::days>(time);
}

inline float SecondsIn(std::chrono::duration<float> span) {
    return span.count();
}

// Nothing calls this at present.

inline DateTime GetDateTimeMark(int day, DateTime time) {
    return time + std::chrono::days(day);
}

}  // namespace game::DateUtils
