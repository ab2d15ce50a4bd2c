#pragma once

#include <cstdint>
#include <functional>
#include <memory>

#include "engine/core/Event.h"

namespace engine {

/// Frame time, for motion. It stands still between frames; what goes on while the game is closed needs the wall clock.
namespace Clock {

/// No frame counts for longer than this, so that nothing leaps after a pause.
constexpr float LongestFrame = 0.25f;

/// Seconds since the frame before.
float DeltaTime();
/// The sum of all frame times, in seconds.
double Time();
int64_t FrameNumber();

/// Raised in each frame before the delayed calls, with the frame time.
Event<float>& OnTick();
/// Raised in each frame when everything has moved, cameras too, with the frame time: for what is pinned to something
/// else.
Event<float>& OnLateTick();

/// Starts a frame that follows the one before after so many seconds.
void BeginFrame(float seconds);
/// Raises the tick, then makes the calls that are due. A call asked for by one of them waits for the next frame.
void RunCalls();

}  // namespace Clock

/// A call that the clock will make. Dropping the handle cancels nothing; cancelling twice is harmless.
class PendingCall {
public:
    struct State;

    PendingCall() = default;
    explicit PendingCall(std::weak_ptr<State> state) : _state(std::move(state)) {}

    void Cancel();
    /// Whether the call will still be made: false after the last time, once cancelled, or when its owner is gone.
    bool IsPending() const;

private:
    std::weak_ptr<State> _state;
};

/// Calls once, in the first frame in which so many seconds have passed.
PendingCall DelayedCall(const Object* owner, float seconds, std::function<void()> call);
/// Calls every so many seconds until cancelled: at most once a frame, and time beyond the period is dropped.
PendingCall RepeatCall(const Object* owner, float seconds, std::function<void()> call);
/// Calls every so many seconds, `count` times in all.
PendingCall RepeatCall(const Object* owner, float seconds, int count, std::function<void()> call);
/// Calls once, the next time the clock makes its calls.
PendingCall NextFrameCall(const Object* owner, std::function<void()> call);

}  // namespace engine
