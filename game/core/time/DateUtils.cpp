/*
 * Turns clock times into offsets from UTC midnight and finds when they next come round.
 * NextTimeMarks does the search, and both nearest functions pick from its list. Marks and moments
 * are in milliseconds, so they can be added directly.
 */
#include "game/core/time/DateUtils.h"

#include <algorithm>
#include <ctime>

#include "game/configuration/files/Durations.h"

namespace game::DateUtils {
namespace {

constexpr TimeMark WholeDay = std::chrono::days(1);

// Rounding down brings negative times into the day too: -2 h becomes 22 h.
TimeMark TimeOfDay(TimeMark time) {
    return time - std::chrono::floor<std::chrono::days>(time);
}

}  // namespace

std::chrono::seconds ZoneOffset() {
    const std::time_t now = TimeUtils::CurrentUnixTimeSeconds();
    std::tm local{};
    localtime_r(&now, &local);
    return std::chrono::seconds(local.tm_gmtoff);
}

DateTime LocalNow() {
    return TimeUtils::ServerDateTime() + ZoneOffset();
}

std::vector<TimeMark> GetTimeSpans(const std::vector<std::string>& dates) {
    std::vector<TimeMark> marks;
    for (const std::string& date : dates) {
        // The offset can push a mark out of the day, so it is wrapped: 01:00 at UTC+3 gives -2 h,
        // hence 22:00.
        if (const auto time = cfg::ParseDuration(date))
            marks.push_back(TimeOfDay(std::chrono::round<TimeMark>(*time) - ZoneOffset()));
    }
    return marks;
}

int64_t GetNearestTimeStamp(std::vector<TimeMark> timeMarks, int64_t time) {
    const std::vector<int64_t> moments = NextTimeMarks(std::move(timeMarks), time);
    // The first moment is past only when today's last mark is over. A single mark has no second
    // moment, so its next one is a day later.
    if (moments.at(0) >= time)
        return moments[0];
    return moments.size() > 1 ? moments[1] : moments[0] + WholeDay.count();
}

int64_t GetNearestTimeStampRetention(std::vector<TimeMark> timeMarks, int64_t time) {
    return NextTimeMarks(std::move(timeMarks), time).at(0);
}

std::vector<int64_t> NextTimeMarks(std::vector<TimeMark> timeMarks, int64_t fromTime) {
    std::ranges::sort(timeMarks);
    const TimeMark now = TimeOfDay(TimeMark(fromTime));
    const size_t count = timeMarks.size();
    // After the last mark the index stays on it, so the first moment lies before `fromTime`. With
    // marks 08:00 and 20:00 at 21:00, index 1 gives -1 h and index 2 wraps to tomorrow's 08:00,
    // +11 h. Without marks the index is 0 and the loop adds nothing.
    const size_t first = std::min<size_t>(std::ranges::lower_bound(timeMarks, now) - timeMarks.begin(), count - 1);

    std::vector<int64_t> moments;
    for (size_t index = first; moments.size() < count; ++index) {
        const TimeMark sinceMidnight = index < count ? timeMarks[index] : timeMarks[index - count] + WholeDay;
        moments.push_back(fromTime + (sinceMidnight - now).count());
    }
    return moments;
}

}  // namespace game::DateUtils
