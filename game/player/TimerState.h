#pragma once

#include <cstdint>

#include <boost/describe/class.hpp>

namespace game {

/// A countdown that goes on while the game is closed: it keeps the moment of its start and is asked, never ticked.
/// A new one is done. An `int64_t` is milliseconds here and a `float` is seconds; seconds are cut to whole
/// milliseconds.
class TimerState {
public:
    /// A moment that doesn't come.
    static constexpr int64_t Never = INT64_MAX;

    /// Starts a countdown. `dropMod` sets the modifier back to 1; the target is taken as it is either way.
    void SetTarget(float targetTime, bool dropMod = true);
    void SetTarget(int64_t targetTime, bool dropMod = true);
    /// Starts a countdown at a moment that may have passed, in milliseconds since 1970. The modifier stretches it all.
    void StartAt(int64_t start, float targetTime, float timeMod);
    /// Changes only the target. Unless `ignoreMod`, the modifier applies to the part that is still to run.
    void SetTargetWithoutResetPause(float targetTime, bool ignoreMod);
    /// Runs again from 0, towards the same target.
    void Reset(bool dropMod = true);
    /// Back to 0, paused or running as before.
    void ResetTimer() { SetElapsedMillis(0); }
    void ForceComplete() { _targetTime = -1; }

    int64_t TargetMillis() const { return _targetTime; }
    float TargetSeconds() const;
    /// Negative where the clock was set back to before the start.
    int64_t ElapsedMillis() const;
    float ElapsedSeconds() const;
    void SetElapsedMillis(int64_t elapsed);
    void SetElapsedSeconds(float elapsed);

    /// Seconds, never below 0.
    float Remaining() const;
    /// From 0, and beyond 1 once the target is passed.
    float Progress() const;
    /// The moment at which it is done, in milliseconds since 1970; `Never` while it is paused.
    int64_t EndsAt() const;
    bool IsDone() const { return IsDone(_targetTime); }

    // Against another target than its own.
    bool IsDone(int64_t timerTargetMillis) const { return ElapsedMillis() >= timerTargetMillis; }
    bool IsDone(float timerTargetSeconds) const { return ElapsedSeconds() >= timerTargetSeconds; }
    int64_t MillisLeft(int64_t timerTargetMillis) const;
    float SecondsLeft(float timerTargetSeconds) const { return timerTargetSeconds - ElapsedSeconds(); }

    bool Paused() const { return _paused; }
    void SetPaused(bool paused);
    void Pause() { SetPaused(true); }
    void Resume() { SetPaused(false); }

    float TimeMod() const { return _timeMod; }
    /// Stretches the part that is still to run: 0.5 halves it. A modifier below 0.01 counts as 0.01.
    void SetTimeMod(float timeMod);

    /// Lets time pass at once, and gives the new elapsed time.
    int64_t Delta(int64_t deltaMillis);
    float Delta(float deltaSeconds);
    /// Takes as many whole periods out of the elapsed time as it holds, at most `maxCount`, and gives their number.
    int Iterate(int64_t cooldownMillis, int maxCount);
    int Iterate(float cooldownSeconds, int maxCount);
    /// Brings the elapsed time to between 0 and the target.
    void TrimElapsedTime();

private:
    void ScaleRest(float factor);

    bool _paused = false;
    int64_t _targetTime = 0;
    int64_t _timer = 0;  // running: the start, in milliseconds since 1970; paused: the elapsed milliseconds
    float _timeMod = 1;

    BOOST_DESCRIBE_CLASS(TimerState, (), (), (), (_paused, _targetTime, _timer, _timeMod))
};

}  // namespace game
