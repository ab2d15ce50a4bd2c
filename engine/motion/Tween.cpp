/*
 * Keeps the list of motions that run by themselves, and implements the handles through which
 * callers change them. A handle holds only a weak pointer, so it does nothing once its motion is
 * gone. New motions join the list at once, and `AdvanceTweens` moves them each frame and then
 * drops those that have ended or become steps of a sequence. The sequence holds its steps itself
 * and moves them by `Seek`.
 */
#include "engine/motion/Tween.h"

#include <algorithm>
#include <vector>

#include "engine/core/TakeOut.h"
#include "engine/motion/Motion.h"

namespace engine {
namespace {

// The owner of each motion in it. Entries are added at the end, also by callbacks in the middle of
// a frame, and leave only in `AdvanceTweens`.
std::vector<std::shared_ptr<Motion>> motions;

std::weak_ptr<Motion> Start(std::shared_ptr<Motion> motion) {
    return motions.emplace_back(std::move(motion));
}

bool RunsByItself(const Motion& motion) {
    return motion.IsRunning() && !motion.IsInSequence();
}

/// The motions of an object, as a list of its own: what their callbacks start is left alone.
std::vector<std::shared_ptr<Motion>> MotionsOf(const Object* object) {
    const Lifetime lifetime(object);
    std::vector<std::shared_ptr<Motion>> found;
    for (const auto& motion : motions) {
        // A sequence is found through any of its steps too, so stopping the tweens of one node
        // ends the whole sequence that moves it.
        if (object && RunsByItself(*motion) && motion->Concerns(lifetime))
            found.push_back(motion);
    }
    return found;
}

void Advance(size_t first, size_t end, float deltaTime) {
    // By index, since a callback may start a tween and make the vector reallocate. The motion
    // itself stays where it is.
    for (size_t index = first; index < end; ++index) {
        if (Motion& motion = *motions[index]; RunsByItself(motion))
            motion.Advance(deltaTime);
    }
}

}  // namespace

template <class Change>
RunningTween RunningTween::Changed(Change change) const {
    // The lock also keeps the motion alive during the change.
    if (const auto motion = _motion.lock())
        change(*motion);
    return *this;
}

RunningTween RunningTween::Delay(float seconds) const {
    return Changed([&](Motion& motion) { motion.Delay = AsDuration(seconds); });
}

RunningTween RunningTween::AtSpeed(float speed) const {
    return Changed([&](Motion& motion) { motion.Speed = speed; });
}

RunningTween RunningTween::With(Ease ease) const {
    // The curve has to go first, as a motion with keys in its `Shape` ignores `Easing`.
    return With(Curve()).Changed([&](Motion& motion) { motion.Easing = ease; });
}

RunningTween RunningTween::With(Curve curve) const {
    return Changed([&](Motion& motion) { motion.Shape = std::move(curve); });
}

RunningTween RunningTween::Loops(int count) const {
    // -1 loops without end, 0 counts as 1, and 3 stays 3.
    return Changed([&](Motion& motion) { motion.Loops = count < 0 ? Forever : std::max(count, 1); });
}

RunningTween RunningTween::Yoyo(int count) const {
    // The count is of single passes: 2 goes there and back once, and 3 ends on the far side.
    return Loops(count).Changed([](Motion& motion) { motion.IsYoyo = true; });
}

RunningTween RunningTween::Target(const Object* target) const {
    return Changed([&](Motion& motion) { motion.Target = Lifetime(target); });
}

RunningTween RunningTween::OnComplete(std::function<void()> call) const {
    return Changed([&](Motion& motion) { motion.OnComplete = std::move(call); });
}

RunningTween RunningTween::OnStop(std::function<void()> call) const {
    return Changed([&](Motion& motion) { motion.OnStop = std::move(call); });
}

void RunningTween::Stop() const {
    if (const auto motion = _motion.lock())
        motion->Stop();
}

void RunningTween::Finish() const {
    if (const auto motion = _motion.lock())
        motion->Finish();
}

bool RunningTween::IsRunning() const {
    const auto motion = _motion.lock();
    return motion && motion->IsRunning();
}

// The sequence is in the list from the start with a length of 0. Without a delay or endless loops,
// one that is still empty at the next `AdvanceTweens` completes there.
TweenSequence::TweenSequence(const Object* owner) : RunningTween(Start(std::make_shared<SequenceMotion>(owner))) {}

template <class Change>
TweenSequence TweenSequence::Extended(Change change) const {
    // The cast relies on the `SequenceMotion` that the constructor puts behind the handle.
    Changed([&](Motion& motion) { change(dynamic_cast<SequenceMotion&>(motion)); });
    return *this;
}

TweenSequence TweenSequence::Append(const RunningTween& tween) const {
    // If the tween is already gone, the lock gives null, which `Insert` ignores.
    return Extended([&](SequenceMotion& sequence) { sequence.Append(tween._motion.lock()); });
}

TweenSequence TweenSequence::Join(const RunningTween& tween) const {
    return Extended([&](SequenceMotion& sequence) { sequence.Join(tween._motion.lock()); });
}

TweenSequence TweenSequence::Insert(float seconds, const RunningTween& tween) const {
    return Extended([&](SequenceMotion& sequence) { sequence.Insert(seconds, tween._motion.lock()); });
}

TweenSequence TweenSequence::AppendInterval(float seconds) const {
    return Extended([&](SequenceMotion& sequence) { sequence.AppendInterval(seconds); });
}

TweenSequence TweenSequence::AppendCall(std::function<void()> call) const {
    // The call becomes a step of no length that is never in the list. Its completion makes the
    // call when the sequence reaches it.
    return Extended([&](SequenceMotion& sequence) { sequence.Append(sequence.MakeCall(std::move(call))); });
}

TweenSequence TweenSequence::InsertCall(float seconds, std::function<void()> call) const {
    return Extended([&](SequenceMotion& sequence) { sequence.Insert(seconds, sequence.MakeCall(std::move(call))); });
}

RunningTween TweenCourse(const Object* owner, float seconds, std::function<Course()> plan) {
    return RunningTween(Start(std::make_shared<ValueMotion>(owner, AsDuration(seconds), std::move(plan))));
}

void StopTweens(const Object* object) {
    for (const auto& motion : MotionsOf(object))
        motion->Stop();
}

void FinishTweens(const Object* object) {
    for (const auto& motion : MotionsOf(object))
        motion->Finish();
}

bool IsTweening(const Object* object) {
    return !MotionsOf(object).empty();
}

void AdvanceTweens(float deltaTime) {
    // Taken before any callback runs, so that tweens started in this frame do not get its time as
    // well.
    const size_t count = motions.size();
    Advance(0, count, deltaTime);
    // What the callbacks have started shows its start value in this frame still, or it would flicker.
    Advance(count, motions.size(), 0);
    // Only now, as removing entries earlier would shift the indices that both rounds go by.
    TakeOut(motions, [](const auto& motion) { return !RunsByItself(*motion); });
}

}  // namespace engine
