#pragma once

#include <chrono>
#include <cstdint>
#include <string>
#include <vector>

#include "game/core/time/TimeUtils.h"

/// Fixed times of day, and the moments at which they come round. Moments are milliseconds since 1970.
namespace game::DateUtils {

/// Since the start of a day in UTC.
using TimeMark = std::chrono::milliseconds;

/// Times of day like "18:30" on the device's clock, in their order. What is no time is left out.
std::vector<TimeMark> GetTimeSpans(const std::vector<std::string>& dates);

// These three take the marks in any order. The first two throw where there are none.

/// The first mark at or after `time`.
int64_t GetNearestTimeStamp(std::vector<TimeMark> timeMarks, int64_t time);
/// The same, but never on the next day: after the day's last mark, it is that one.
int64_t GetNearestTimeStampRetention(std::vector<TimeMark> timeMarks, int64_t time);
/// Each mark once, from that one on.
std::vector<int64_t> NextTimeMarks(std::vector<TimeMark> timeMarks, int64_t fromTime);

/// How far the device's clock is ahead of UTC now.
std::chrono::seconds ZoneOffset();
/// Now as the device's calendar and clock show it: not a moment, but a date and a time of day.
DateTime LocalNow();
/// The midnight before.
inline DateTime DateOf(DateTime time) {
    return std::chrono::floor<std::chrono::days>(time);
}

inline float SecondsIn(std::chrono::duration<float> span) {
    return span.count();
}

inline DateTime GetDateTimeMark(int day, DateTime time) {
    return time + std::chrono::days(day);
}

}  // namespace game::DateUtils
