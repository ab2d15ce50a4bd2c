/*
 * Answers what time it is from one of three sources: a locked time, the server's time plus the
 * uptime since it arrived, or the device's clock. ServerDateTime makes that choice, and the other
 * forms of "now" convert its result. The state is shared by the whole program and lasts until
 * Reset.
 */
#include "game/core/time/TimeUtils.h"

#include <algorithm>
#include <ctime>
#include <optional>

#include <fmt/chrono.h>

#include "engine/time/WallClock.h"

namespace game::TimeUtils {
namespace {

using namespace std::chrono;

// Times from saves and from the server are kept between these, so that no count of ticks overflows.
constexpr sys_seconds FirstDate = sys_days(1y / January / 1);
constexpr sys_seconds LastDate = sys_days(10000y / January / 1) - 1s;

// The server's time in milliseconds, and the device's uptime when it arrived. Their pairing
// matters: now is the first plus the uptime gone by since the second.
struct Synchronisation {
    int64_t ServerTime;
    nanoseconds Uptime;
};

std::optional<Synchronisation> synchronisation;
std::optional<DateTime> lockedTime;

DateTime LiveTime() {
    if (!synchronisation)
        return time_point_cast<Ticks>(WallClock::Now());
    // Counted by the uptime: setting the device's date forward must not ripen the wheat.
    const int64_t serverTime = synchronisation->ServerTime;
    // Whole seconds are clamped first and the rest is added after: 1500 ms becomes 1 s + 500 ms.
    return DateFromUnix(serverTime / 1000) + milliseconds(serverTime % 1000) +
           duration_cast<Ticks>(WallClock::Uptime() - synchronisation->Uptime);
}

}  // namespace

DateTime ServerDateTime() {
    return lockedTime ? *lockedTime : LiveTime();
}

int64_t CurrentUnixTime() {
    return duration_cast<milliseconds>(ServerDateTime().time_since_epoch()).count();
}

int64_t CurrentUnixTimeSeconds() {
    return TotalSeconds(ServerDateTime());
}

int64_t CurrentUnixTimePlusSeconds(float seconds) {
    return CurrentUnixTime() + static_cast<int64_t>(seconds * 1000);
}

int64_t CurrentEpochTicks() {
    return ServerDateTime().time_since_epoch().count();
}

int64_t CurrentDateTicks() {
    // Counts from the year 1, so it exceeds CurrentEpochTicks by the ticks between then and 1970.
    return (ServerDateTime() - FirstDate).count();
}

bool LockTime() {
    return lockedTime.has_value();
}

void SetLockTime(bool locked) {
    // Locking twice keeps the first locked time, since ServerDateTime already returns it.
    lockedTime = locked ? std::optional(ServerDateTime()) : std::nullopt;
}

void UpdateToServerTime(int64_t serverTime) {
    // Taking a repeated answer would restart the uptime count and set now back. Before the first
    // synchronisation, 0 is ignored as well.
    if (serverTime != (synchronisation ? synchronisation->ServerTime : 0))
        synchronisation = {serverTime, WallClock::Uptime()};
}

void AdjustEpoch() {
    if (synchronisation)
        synchronisation->Uptime = WallClock::Uptime();
}

void Reset() {
    synchronisation.reset();
    lockedTime.reset();
}

DateTime DateFromUnix(int64_t timestamp) {
    // Clamps while still in seconds, because turning a huge count into 100 ns ticks would
    // overflow.
    return std::clamp(sys_seconds(seconds(timestamp)), FirstDate, LastDate);
}

int64_t TotalSeconds(DateTime dateTime) {
    return duration_cast<seconds>(dateTime.time_since_epoch()).count();
}

std::string GetDateLogString(int64_t value) {
    const std::time_t time = value / 1000;
    std::tm local{};
    // A time that DateFromUnix had to clamp doesn't come back unchanged, which marks it as out of
    // range.
    if (TotalSeconds(DateFromUnix(time)) != time || !localtime_r(&time, &local))
        return "couldn't parse date to string";
    return fmt::format("{:%d.%m.%Y %H:%M:%S}", local);
}

}  // namespace game::TimeUtils
