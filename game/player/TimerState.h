#pragma once

#include <cstdint>

#include <boost/describe/class.hpp>

namespace game {

/// A countdown that goes on while the game is closed: it keeps the moment of its start and is asked, never ticked. A
/// new timer is done.
///
/// In this class an `int64_t` is milliseconds and a `float` is seconds, which are cut to whole milliseconds. The time
/// modifier stretches a countdown: 0.5 halves it, as for a worker who is twice as fast.
class TimerState {
public:
    /// Stands for a moment that never comes.
    static constexpr int64_t Never = INT64_MAX;

    // These two start a countdown of the given length, which the modifier doesn't change. `dropMod` sets the modifier
    // back to 1.
    void SetTarget(float targetTime, bool dropMod = true);
    void SetTarget(int64_t targetTime, bool dropMod = true);
    /// Starts a countdown at a moment that may have passed, in milliseconds since 1970. The modifier stretches the
    /// whole target.
    void StartAt(int64_t start, float targetTime, float timeMod);
    /// Changes the target of a countdown that may be running. Unless `ignoreMod`, the modifier stretches the part that
    /// is still to run.
    void SetTargetWithoutResetPause(float targetTime, bool ignoreMod);
    /// Starts the countdown again from 0, towards the same target. `dropMod` sets the modifier back to 1.
    void Reset(bool dropMod = true);
    /// Sets the elapsed time back to 0. A paused timer stays paused.
    void ResetTimer() { SetElapsedMillis(0); }
    void ForceComplete() { _targetTime = -1; }

    int64_t TargetMillis() const { return _targetTime; }
    float TargetSeconds() const;
    /// The time since the start, without pauses. Negative where the clock was set back to before the start.
    int64_t ElapsedMillis() const;
    float ElapsedSeconds() const;
    void SetElapsedMillis(int64_t elapsed);
    void SetElapsedSeconds(float elapsed);

    /// The seconds until the timer is done, never below 0.
    float Remaining() const;
    /// The elapsed share of the target: 1 where the timer is done, and more afterwards.
    float Progress() const;
    /// The moment at which the timer is done, in milliseconds since 1970; `Never` while it is paused.
    int64_t EndsAt() const;
    bool IsDone() const { return IsDone(_targetTime); }

    // These four ask how the elapsed time compares with another target than the timer's own.
    bool IsDone(int64_t timerTargetMillis) const { return ElapsedMillis() >= timerTargetMillis; }
    bool IsDone(float timerTargetSeconds) const { return ElapsedSeconds() >= timerTargetSeconds; }
    int64_t MillisLeft(int64_t timerTargetMillis) const;
    float SecondsLeft(float timerTargetSeconds) const { return timerTargetSeconds - ElapsedSeconds(); }

    bool Paused() const { return _paused; }
    void SetPaused(bool paused);
    void Pause() { SetPaused(true); }
    void Resume() { SetPaused(false); }

    float TimeMod() const { return _timeMod; }
    /// Stretches the part that is still to run. A modifier below 0.01 counts as 0.01.
    void SetTimeMod(float timeMod);

    // These two let time pass at once, and give the new elapsed time.
    int64_t Delta(int64_t deltaMillis);
    float Delta(float deltaSeconds);
    // These two take as many whole periods out of the elapsed time as it holds, at most `maxCount`, and give their
    // number.
    int Iterate(int64_t cooldownMillis, int maxCount);
    int Iterate(float cooldownSeconds, int maxCount);
    /// Brings the elapsed time to between 0 and the target, so that a timer that was done long ago is done just now.
    void TrimElapsedTime();

private:
    void ScaleRest(float factor);

    bool _paused = false;
    int64_t _targetTime = 0;
    /// Of a running timer the start, in milliseconds since 1970; of a paused one the elapsed milliseconds.
    int64_t _timer = 0;
    float _timeMod = 1;

    BOOST_DESCRIBE_CLASS(TimerState, (), (), (), (_paused, _targetTime, _timer, _timeMod))
};

}  // namespace game
