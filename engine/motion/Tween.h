#pragma once

#include <functional>
#include <memory>
#include <type_traits>

#include "engine/core/Object.h"
#include "engine/motion/Curve.h"
#include "engine/motion/Ease.h"

/// Values that change over time:
///
///     Tween(this, 0.0f, 1.0f, 0.3f, [this](float alpha) { SetAlpha(alpha); })
///         .Delay(1)
///         .OnComplete([this] { Close(); });
///
/// A tween runs from the frame's next tween step, for as long as its owner is there, active or not. Its callbacks may
/// start, stop and finish any tween, and destroy the owner. NodeTweens.h has the tweens of a node's place.
namespace engine {

class Motion;

/// A started tween or sequence. Dropping the handle stops nothing, and everything is harmless once it has ended.
/// Options are chained to the call that starts it.
class RunningTween {
public:
    static constexpr int Forever = -1;

    RunningTween() = default;
    explicit RunningTween(std::weak_ptr<Motion> motion) : _motion(std::move(motion)) {}

    /// Waits before the first loop.
    RunningTween Delay(float seconds) const;
    /// Sets a speed in place of the seconds: units a second, degrees for rotations. In a sequence, the way is measured
    /// when the tween is added.
    RunningTween AtSpeed(float speed) const;
    /// Sets the easing. Without this it is `OutQuad`, and `Linear` for sequences, punches and shakes.
    RunningTween With(Ease ease) const;
    /// Sets a curve in place of the easing. It runs over the times 0 to 1, and on it 0 is the start value and 1 the end
    /// value.
    RunningTween With(Curve curve) const;
    /// Plays so many times in all, each from the start.
    RunningTween Loops(int count = Forever) const;
    /// Plays so many times in all, every second one backwards.
    RunningTween Yoyo(int count = Forever) const;
    /// Names the object that the tween changes. `StopTweens` and its like find the tween by it; when it is missing or
    /// gone, the tween just completes.
    RunningTween Target(const Object* target) const;
    /// Makes a call at the end: exactly once, unless the tween is stopped or its owner goes. Within a sequence, once in
    /// each of the sequence's loops.
    RunningTween OnComplete(std::function<void()> call) const;
    /// Makes a call when the tween is stopped before its end.
    RunningTween OnStop(std::function<void()> call) const;

    /// Ends the tween where it is, without its completion.
    void Stop() const;
    /// Jumps to the end and completes, now. An endless tween ends with its current loop, an endless yoyo at its start.
    void Finish() const;
    /// Whether the tween runs or waits for its delay.
    bool IsRunning() const;

private:
    friend class TweenSequence;
    template <class Change>
    RunningTween Changed(Change change) const;

    std::weak_ptr<Motion> _motion;
};

/// Tweens and calls on one time line. A tween that is added belongs to the sequence, so give it its options before.
///
///     TweenSequence(this).Append(TweenScale(this, star, 1.5f, 0.2f)).AppendInterval(1).AppendCall([this] { Fly(); });
class TweenSequence : public RunningTween {
public:
    TweenSequence() = default;
    explicit TweenSequence(const Object* owner);

    /// Adds a tween after all that is there.
    TweenSequence Append(const RunningTween& tween) const;
    /// Adds a tween that starts together with what was appended last.
    TweenSequence Join(const RunningTween& tween) const;
    TweenSequence Insert(float seconds, const RunningTween& tween) const;
    /// Adds a pause. A negative one lets the next tween overlap those before.
    TweenSequence AppendInterval(float seconds) const;
    TweenSequence AppendCall(std::function<void()> call) const;
    TweenSequence InsertCall(float seconds, std::function<void()> call) const;

private:
    template <class Change>
    TweenSequence Extended(Change change) const;
};

/// The way that a tween takes, once its start value is known.
struct Course {
    float Distance = 0;
    std::function<void(float share)> Show;
};

/// What all tweens are made of. `plan` is asked when the tween starts, after its delay, and changes nothing.
RunningTween TweenCourse(const Object* owner, float seconds, std::function<Course()> plan);

template <class T>
float DistanceBetween(T from, T to) {
    if constexpr (std::same_as<T, Color>)
        return glm::length(to.ToVec4() - from.ToVec4());
    else if constexpr (std::same_as<T, Quat>)
        return DegreesBetween(from, to);
    else
        return glm::length(to - from);
}

/// Tweens a float, vector, colour or rotation from what `get` gives when the tween starts.
template <class Get, class Set, class T = std::decay_t<std::invoke_result_t<Get>>>
RunningTween TweenTo(const Object* owner, Get get, std::type_identity_t<T> to, float seconds, Set set) {
    return TweenCourse(owner, seconds, [get = std::move(get), to, set = std::move(set)] {
        const T from = get();
        return Course{DistanceBetween(from, to),
                      [from, to, set = set](float share) mutable { set(Blend(from, to, share)); }};
    });
}

/// Tweens a float, vector, colour or rotation: `set` gets each value.
template <class T, class Set>
RunningTween Tween(const Object* owner, T from, std::type_identity_t<T> to, float seconds, Set set) {
    const auto start = [from] { return from; };
    return TweenTo(owner, start, to, seconds, std::move(set));
}

/// These three concern all tweens that have the object as their owner or target, and whole sequences that hold such a
/// tween.
void StopTweens(const Object* object);
void FinishTweens(const Object* object);
bool IsTweening(const Object* object);

/// Called once a frame: moves all tweens.
void AdvanceTweens(float deltaTime);

}  // namespace engine
