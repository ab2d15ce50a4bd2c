/*
 * Spreads the engine's frame tick over the hub's slower ticks and keeps a list of the delayed
 * calls it starts. Each timer gathers frame time in Update until its period is reached. All the
 * call methods end in Keep, whose list lets TearDown cancel what is still pending.
 */
#include "game/core/time/TimeManager.h"

#include "game/core/EventAggregator.h"

namespace game {

TimeManager::TimeManager() {
    Clock::OnTick().Add(this, &TimeManager::Update);
}

// Runs as the initialiser of `_timers`, so before the constructor's body subscribes to the clock.
// The timers hold references to the hub's events, so the hub must outlive their use.
std::array<TimeManager::TimeHandler, 5> TimeManager::MakeTimers() {
    EventAggregator& hub = *EventAggregator::instance;
    return {{
        {0, hub.OnFrameTick},
        {0.5f, hub.OnHalfSecondTick},
        {1, hub.OnSecondTick},
        {30, hub.OnHalfMinuteTick},
        {60, hub.OnMinuteTick},
    }};
}

void TimeManager::TearDown() {
    BaseManager::TearDown();
    for (DelayedAction& action : _delayedActions)
        action.Cancel();
}

void TimeManager::Update(float deltaTime) {
    for (TimeHandler& timer : _timers) {
        timer.Delta += deltaTime;
        // A listener of an earlier tick may have ended the game.
        if (timer.Delta >= timer.Period && IsAlive())
            timer.Tick.Raise(std::exchange(timer.Delta, 0));
    }
}

DelayedAction TimeManager::DelayedCall(const Object* owner, float time, Action action) {
    return Keep(engine::DelayedCall(owner, time, std::move(action)));
}

DelayedAction TimeManager::RepeatCall(const Object* owner, float time, Action action) {
    return Keep(engine::RepeatCall(owner, time, std::move(action)));
}

DelayedAction TimeManager::RepeatCall(const Object* owner, float time, int count, Action action, bool skipFrames) {
    // The wrapper counts down and acts only at 0: with a count of 3, the first two calls do
    // nothing. An empty action stays empty, as a wrapper around it would throw on the last call.
    if (skipFrames && action) {
        action = [left = count, last = std::move(action)]() mutable {
            if (--left == 0)
                last();
        };
    }
    return Keep(engine::RepeatCall(owner, time, count, std::move(action)));
}

DelayedAction TimeManager::NextFrameCall(const Object* owner, Action action) {
    return DelayedCall(owner, 0, std::move(action));
}

DelayedAction TimeManager::SkipFramesCall(const Object* owner, int count, Action action, bool skipFrames) {
    return RepeatCall(owner, 0, count, std::move(action), skipFrames);
}

DelayedAction TimeManager::Keep(PendingCall call) {
    // Completed calls are swept out only when the list is full, just before it would grow. This
    // bounds the list without a scan at each call.
    if (_delayedActions.size() == _delayedActions.capacity())
        std::erase_if(_delayedActions, std::mem_fn(&DelayedAction::IsCompleted));
    return _delayedActions.emplace_back(DelayedAction{std::move(call)});
}

}  // namespace game
