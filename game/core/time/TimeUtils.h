#pragma once

#include <chrono>
#include <cstdint>
#include <string>

#include "game/Game.h"

namespace game {

/// Time in units of 100 nanoseconds, in which saves and the server count dates.
using Ticks = std::chrono::duration<int64_t, std::ratio<1, 10'000'000>>;
/// A date and time in UTC.
using DateTime = std::chrono::sys_time<Ticks>;

/// The game's only source of "now": the server's time once that is known, the device's until then.
namespace TimeUtils {

DateTime ServerDateTime();
/// Now, in milliseconds since 1970.
int64_t CurrentUnixTime();
int64_t CurrentUnixTimeSeconds();
/// The moment `seconds` from now, in milliseconds since 1970.
int64_t CurrentUnixTimePlusSeconds(float seconds);
/// Now, in ticks since 1970.
int64_t CurrentEpochTicks();
/// Now, in ticks since the year 1.
int64_t CurrentDateTicks();

// While the time is locked, "now" stands still. Afterwards it leaps ahead: the locked time has passed all the same.
bool LockTime();
void SetLockTime(bool locked);

/// Sets now to what the server says, in milliseconds since 1970. The same time told twice in a row is an old answer,
/// and is ignored.
void UpdateToServerTime(int64_t serverTime);
/// Unlocks the time and goes back to the device's clock, as at every start of the game.
void Reset();

// These two turn seconds since 1970 into a date, and back.
DateTime DateFromUnix(int64_t timestamp);
int64_t TotalSeconds(DateTime dateTime);

/// A moment in milliseconds since 1970 as "31.12.2030 23:59:59", in the device's time zone.
std::string GetDateLogString(int64_t value);

/// A countdown's caption in the player's language, like "2m 5s": the largest `maxDetail` units of `time` seconds,
/// rounded up. `prune` leaves out a unit where nothing is left for it; the unit texts are `size` per cent large.
std::string GetTimeCaption(float time, int maxDetail = 2, bool prune = false, int size = 100);

// The texts for the units in captions
std::string DaysLocale();
std::string HoursLocale();
std::string MinutesLocale();
std::string SecondsLocale();

// Nothing calls this at present.

/// Makes now the moment at which the server told its time last.
void AdjustEpoch();

}  // namespace TimeUtils
}  // namespace game
