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

    /// Once, before the first loop.
    RunningTween Delay(float seconds) const;
    /// In place of its seconds: units a second, degrees for rotations. In a sequence the way is measured when added.
    RunningTween AtSpeed(float speed) const;
    /// `OutQuad` unless said; sequences, punches and shakes are `Linear`.
    RunningTween With(Ease ease) const;
    /// A curve over the times 0 to 1, on which 0 is the start value and 1 the end value.
    RunningTween With(Curve curve) const;
    /// Plays so many times in all, each from the start.
    RunningTween Loops(int count = Forever) const;
    /// Plays so many times in all, every second one backwards.
    RunningTween Yoyo(int count = Forever) const;
    /// What it changes. `StopTweens` and its like find it by that; when that is missing or gone, it just completes.
    RunningTween Target(const Object* target) const;
    /// After each change.
    RunningTween OnUpdate(std::function<void()> call) const;
    /// Exactly once, unless it is stopped or its owner goes. Within a sequence, once in each of its loops.
    RunningTween OnComplete(std::function<void()> call) const;
    /// When it is stopped before its end.
    RunningTween OnStop(std::function<void()> call) const;

    /// Ends it where it is, without its completion.
    void Stop() const;
    /// Jumps to the end and completes, now. An endless one ends with its current loop, an endless yoyo at its start.
    void Finish() const;
    /// Also while it waits for its delay.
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

    /// After all that is there.
    TweenSequence Append(const RunningTween& tween) const;
    /// Together with what was appended last.
    TweenSequence Join(const RunningTween& tween) const;
    TweenSequence Insert(float seconds, const RunningTween& tween) const;
    /// A negative one lets the next tween overlap those before.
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

/// These mean all tweens that have the object as their owner or target, and whole sequences that hold such a tween.
void StopTweens(const Object* object);
void FinishTweens(const Object* object);
bool IsTweening(const Object* object);

/// Once a frame.
void AdvanceTweens(float deltaTime);

}  // namespace engine
