/*
 * Counts launches, days played in a row and days of absence from Unix seconds.
 */
#include "game/player/state/ProfileStates.h"

#include <algorithm>

namespace game {
namespace {

constexpr int64_t SecondsPerDay = 24 * 60 * 60;

}  // namespace

void ActivityState::TryIncreaseCounters() {
    ++LaunchCounter;
    CountDay();
}

void ActivityState::CountDay() {
    const int64_t now = TimeUtils::CurrentUnixTimeSeconds();
    if (LastActiveDate < 0)
        LastActiveDate = now;

    // By the calendar: who plays one morning and the next evening has missed no day.
    const int64_t daysLater = now / SecondsPerDay - LastActiveDate / SecondsPerDay;
    // Also leaves the date alone when the clock has gone back.
    if (daysLater <= 0)
        return;
    const bool wasAway = daysLater > 1;
    // Last seen on day 10 at 20:00 and back on day 12 at 08:00 is two calendar days later, but 36
    // hours make 1 whole day of absence.
    InactiveDaysCounter = wasAway ? static_cast<int>((now - LastActiveDate) / SecondsPerDay) : 0;
    ActiveDaysCounter = wasAway ? 0 : ActiveDaysCounter + 1;
    LastActiveDate = now;
}

int ActivityState::GetDaysSinceReg() const {
    if (RegDate < 0)
        return -1;
    return static_cast<int>(std::max<int64_t>(0, TimeUtils::CurrentUnixTimeSeconds() - RegDate) / SecondsPerDay);
}

}  // namespace game
