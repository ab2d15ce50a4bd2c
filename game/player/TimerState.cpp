/*
 * Computes a countdown from the clock and one stored number, `_timer`, whose meaning depends on
 * `_paused`. Setters and getters go through `SetElapsedMillis` and `ElapsedMillis`, which hide
 * that difference. Changes of the modifier meet in `ScaleRest`, which moves the target and leaves
 * the elapsed time alone.
 */
#include "game/player/TimerState.h"

#include <algorithm>
#include <cmath>

#include "game/core/time/TimeUtils.h"

namespace game {
namespace {

constexpr float SmallestTimeMod = 0.01f;
/// Some 70 million years. A save may hold any number, and sums of two within this bound cannot overflow.
constexpr int64_t LongestTime = int64_t{1} << 61;

int64_t Bounded(int64_t millis) {
    return std::clamp(millis, -LongestTime, LongestTime);
}

// Casting a float that is NaN or too large to an integer is undefined, so both cases are caught
// before the cast. The bound is a power of two, which a float holds exactly.
int64_t Truncated(float millis) {
    constexpr auto longest = static_cast<float>(LongestTime);
    return std::isnan(millis) ? 0 : static_cast<int64_t>(std::clamp(millis, -longest, longest));
}

int64_t ToMillis(float seconds) {
    return Truncated(seconds * 1000);
}

float ToSeconds(int64_t millis) {
    return static_cast<float>(millis) / 1000;
}

/// Turns a start into the time since then, and the other way round.
int64_t FromNow(int64_t millis) {
    // With the clock at 1000, a start of 400 gives 600 elapsed, and 600 elapsed gives the start
    // 400 again.
    return TimeUtils::CurrentUnixTime() - Bounded(millis);
}

}  // namespace

void TimerState::SetTarget(float targetTime, bool dropMod) {
    SetTarget(ToMillis(targetTime), dropMod);
}

void TimerState::SetTarget(int64_t targetTime, bool dropMod) {
    _targetTime = targetTime;
    Reset(dropMod);
}

void TimerState::StartAt(int64_t start, float targetTime, float timeMod) {
    _paused = false;
    _timer = start;
    _timeMod = std::max(SmallestTimeMod, timeMod);
    // Uses the modifier after its lower bound was applied: 60 seconds at 0.5 become 30000
    // milliseconds.
    _targetTime = ToMillis(targetTime * _timeMod);
}

void TimerState::SetTargetWithoutResetPause(float targetTime, bool ignoreMod) {
    _targetTime = ToMillis(targetTime);
    if (!ignoreMod)
        ScaleRest(_timeMod);
}

void TimerState::Reset(bool dropMod) {
    // Must come before `ResetTimer`. A timer still paused would store 0 as its elapsed time, which
    // would then be read as a start in 1970.
    _paused = false;
    ResetTimer();
    if (dropMod)
        _timeMod = 1;
}

float TimerState::TargetSeconds() const {
    return ToSeconds(_targetTime);
}

int64_t TimerState::ElapsedMillis() const {
    return Bounded(_paused ? _timer : FromNow(_timer));
}

float TimerState::ElapsedSeconds() const {
    return ToSeconds(ElapsedMillis());
}

void TimerState::SetElapsedMillis(int64_t elapsed) {
    _timer = _paused ? elapsed : FromNow(elapsed);
}

void TimerState::SetElapsedSeconds(float elapsed) {
    SetElapsedMillis(ToMillis(elapsed));
}

float TimerState::Remaining() const {
    return std::max(SecondsLeft(TargetSeconds()), 0.0f);
}

float TimerState::Progress() const {
    // A target of 0, or the -1 of `ForceComplete`, counts as done and is never divided by.
    return _targetTime < 1 ? 1 : std::max(ElapsedSeconds() / TargetSeconds(), 0.0f);
}

int64_t TimerState::EndsAt() const {
    return _paused ? Never : Bounded(_timer) + Bounded(_targetTime);
}

int64_t TimerState::MillisLeft(int64_t timerTargetMillis) const {
    return Bounded(timerTargetMillis) - ElapsedMillis();
}

void TimerState::SetPaused(bool paused) {
    // Converts only on a real change, as pausing twice would otherwise turn the elapsed time back
    // into a start.
    if (paused != _paused)
        _timer = FromNow(_timer);
    _paused = paused;
}

void TimerState::SetTimeMod(float timeMod) {
    const float before = std::max(SmallestTimeMod, _timeMod);
    _timeMod = std::max(SmallestTimeMod, timeMod);
    // Only the ratio of the two modifiers counts, since the target already contains the old one.
    // Going from 1 to 0.5 with 20 of 60 seconds elapsed gives a target of 20 + 40 * 0.5 = 40
    // seconds.
    ScaleRest(_timeMod / before);
}

int64_t TimerState::Delta(int64_t deltaMillis) {
    SetElapsedMillis(ElapsedMillis() + Bounded(deltaMillis));
    return ElapsedMillis();
}

float TimerState::Delta(float deltaSeconds) {
    return ToSeconds(Delta(ToMillis(deltaSeconds)));
}

int TimerState::Iterate(int64_t cooldownMillis, int maxCount) {
    if (cooldownMillis <= 0)
        return 0;
    // With 2500 elapsed and a cooldown of 1000, the count is 2 and 500 stay for the next call. At
    // a `maxCount` of 1, 1500 stay. A negative elapsed time gives 0 and is left as it is.
    const int64_t count = std::max<int64_t>(0, std::min<int64_t>(ElapsedMillis() / cooldownMillis, maxCount));
    Delta(-count * cooldownMillis);
    return static_cast<int>(count);
}

int TimerState::Iterate(float cooldownSeconds, int maxCount) {
    return Iterate(ToMillis(cooldownSeconds), maxCount);
}

void TimerState::TrimElapsedTime() {
    SetElapsedMillis(std::max<int64_t>(0, std::min(ElapsedMillis(), _targetTime)));
}

void TimerState::ScaleRest(float factor) {
    const int64_t elapsed = ElapsedMillis();
    // A rest below 0 keeps its sign or becomes 0, so a timer that was done stays done.
    _targetTime = elapsed + Truncated(factor * static_cast<float>(Bounded(_targetTime) - elapsed));
}

}  // namespace game
