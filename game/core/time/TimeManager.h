#pragma once

#include <array>
#include <functional>
#include <string_view>
#include <vector>

#include "engine/time/Clock.h"
#include "game/core/BaseManager.h"

namespace game {

/// The game's clock: it turns frames into the hub's five ticks, and makes calls later. It runs on frame time, so it
/// stands still while the game is away; the time of day is `TimeUtils`'.
///
/// A call ends with its owner or with the clock, and is made at most once a frame, after that frame's ticks.
class TimeManager : public BaseManager<TimeManager> {
public:
    /// What a countdown shows once it is over.
    static constexpr std::string_view DefaultTimeString = "00:00";

    /// A call that the manager is to make later. An empty one counts as completed, and cancelling it does nothing.
    class DelayedAction : public PendingCall {
    public:
        bool IsCompleted() const { return !IsPending(); }
    };
    using Action = std::function<void()>;

    /// The hub must exist before the clock is made.
    TimeManager();
    void TearDown() override;

    DelayedAction DelayedCall(const Object* owner, float time, Action action);
    /// Calls the action every `time` seconds until it is cancelled.
    DelayedAction RepeatCall(const Object* owner, float time, Action action);
    /// Calls the action `count` times, every `time` seconds. With `skipFrames` only the last of the calls is made.
    DelayedAction RepeatCall(const Object* owner, float time, int count, Action action, bool skipFrames = false);
    DelayedAction NextFrameCall(const Object* owner, Action action);
    /// Calls the action in each of the next `count` frames; with `skipFrames` only in the last of them.
    DelayedAction SkipFramesCall(const Object* owner, int count, Action action, bool skipFrames);

private:
    /// One of the hub's ticks. It carries the time since it was last raised; what exceeds the period is not carried
    /// over.
    struct TimeHandler {
        float Period;
        Event<float>& Tick;
        float Delta = 0;
    };

    static std::array<TimeHandler, 5> MakeTimers();
    void Update(float deltaTime);
    DelayedAction Keep(PendingCall call);

    std::array<TimeHandler, 5> _timers = MakeTimers();
    std::vector<DelayedAction> _delayedActions;
};

using DelayedAction = TimeManager::DelayedAction;

}  // namespace game
