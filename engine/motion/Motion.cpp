/*
 * Plays tweens by mapping a time to a pass and a share of it. `Advance` adds up the time of a
 * motion that runs by itself and hands it to `Seek`, which plans on first use, shows the value and
 * completes at the end. A sequence is a motion too: its `Show` turns the share back into seconds
 * and seeks its steps. Callbacks run in the middle of this, so flags are set before the calls and
 * `IsRunning` is asked again after them.
 */
#include "engine/motion/Motion.h"

#include <algorithm>

#include "engine/core/Errors.h"

namespace engine {
namespace {

// Loops of almost no length must neither hold up the frame nor overflow their count.
constexpr int MostPassesAtOnce = 100;
constexpr double MostPasses = 1e9;

/// Makes a call. It takes a copy, as a callback may replace itself.
void Call(std::function<void()> callback) {
    if (callback)
        Guarded("A tween's callback", callback);
}

}  // namespace

/// A tween that throws is logged once, and goes on like one without its target.
template <class Step>
void Motion::Apply(Step step) {
    if (!IsRunning() || (!HasEffect() && !HasSteps()))
        return;
    try {
        step();
    } catch (...) {
        _hasFailed = true;
        LogFailure("A tween");
    }
}

void Motion::Advance(float deltaTime) {
    _elapsed += deltaTime;
    // Without its target a motion has nothing left to show, but it still completes and calls
    // `OnComplete`.
    if (HasEffect())
        Seek(_elapsed);
    else
        Finish();
}

void Motion::Stop() {
    End(true);
}

void Motion::Finish() {
    // A callback that runs during the `Seek` below may call `Finish` again.
    if (std::exchange(_isFinishing, true))
        return;
    EndWithCurrentLoop();
    Seek(TheEnd);
    End(false);
}

void Motion::EnterSequence() {
    _isInSequence = true;
    EndWithCurrentLoop();
    // The sequence needs the length now, so the distance is measured early. With `Speed` cleared,
    // the `Prepare` in the first `Seek` reads the start value afresh but keeps this length.
    if (Speed)
        Prepare();
    Speed.reset();
}

void Motion::Seek(double time) {
    if (!IsRunning())
        return;
    if (time < Delay)
        return Rewind();
    if (!std::exchange(_isPlanned, true))
        Prepare();
    const bool isOver = Loops != RunningTween::Forever && time >= Length();
    if (isOver && _isAtEnd)
        return;
    _isAtEnd = false;
    _hasLeftStart = true;

    const bool isWithinPass = !isOver && _seconds > 0;
    // With a delay of 0.5 and passes of 2 seconds, time 5.5 gives 2.5: pass 2, half way through.
    const double passes = isWithinPass ? std::min((time - Delay) / _seconds, MostPasses) : 0;
    const int pass = isOver ? Loops - 1 : static_cast<int>(passes);
    // A long frame plays the ends of the passes that it skips, so that the steps of a sequence
    // make their calls, but at most the last 100: from pass 0 to 250 it starts at 150.
    _pass = std::max(_pass, pass - MostPassesAtOnce);
    while (_pass < pass && IsRunning()) {
        ShowPass(1);
        ++_pass;
        if (!RunsBackward())
            Apply([this] { Restart(); });
    }
    _pass = pass;
    ShowPass(isWithinPass ? static_cast<float>(passes - pass) : 1);

    if (isOver)
        Complete();
}

void Motion::Rewind() {
    if (!std::exchange(_hasLeftStart, false))
        return;
    _pass = 0;
    _isAtEnd = false;
    Apply([this] { ShowStart(); });
}

void Motion::End(bool isStopped) {
    if (!IsRunning())
        return;
    _hasEnded = true;
    Ended(isStopped);
    if (isStopped && !_isAtEnd && _owner.IsAlive())
        Call(OnStop);
}

void Motion::Prepare() {
    float distance = 0;
    Apply([&] { distance = Plan(); });
    if (Speed)
        _seconds = *Speed > 0 ? AsDuration(distance / *Speed) : 0;
}

void Motion::ShowPass(float time) {
    if (RunsBackward())
        time = 1 - time;
    Apply([&] { Show(Shape.IsEmpty() ? Eased(Easing, time) : Shape.At(time)); });
}

void Motion::EndWithCurrentLoop() {
    // A yoyo on its way out also gets its way back: in pass 4 `Loops` becomes 6, and pass 5 ends
    // on the start value.
    if (Loops == RunningTween::Forever)
        Loops = _pass + (IsYoyo && !RunsBackward() ? 2 : 1);
}

void Motion::Complete() {
    if (!IsRunning() || std::exchange(_isAtEnd, true))
        return;
    // A step stays running, since a looping sequence rewinds and replays it. A motion by itself
    // ends before the call, so its callback already sees it as over.
    if (!_isInSequence)
        End(false);
    Call(OnComplete);
}

std::shared_ptr<Motion> SequenceMotion::MakeCall(std::function<void()> call) const {
    auto motion = std::make_shared<Motion>(_callOwner, 0, Ease::Linear);
    motion->OnComplete = std::move(call);
    return motion;
}

void SequenceMotion::Append(std::shared_ptr<Motion> motion) {
    _lastAppendedAt = _appendAt;
    Join(std::move(motion));
}

void SequenceMotion::Insert(float start, std::shared_ptr<Motion> motion) {
    if (!motion || motion.get() == this || motion->IsInSequence())
        return;
    motion->EnterSequence();
    start = AsDuration(start);
    // After an append of 2 seconds, one of 1 second starts at 2 and moves the end to 3. A join of
    // 3 seconds then starts at 2 as well and moves the end to 5.
    _appendAt = std::max(_appendAt, static_cast<float>(start + motion->Length()));
    SetSeconds(std::max(Seconds(), _appendAt));
    _steps.insert(std::ranges::upper_bound(_steps, start, {}, &Step::Start), {start, std::move(motion)});
}

void SequenceMotion::AppendInterval(float seconds) {
    _lastAppendedAt = _appendAt;
    _appendAt = AsDuration(_appendAt + seconds);
    SetSeconds(std::max(Seconds(), _appendAt));
}

bool SequenceMotion::Concerns(const Lifetime& object) const {
    return Motion::Concerns(object) ||
           std::ranges::any_of(_steps, [&](const Step& step) { return step.Played->Concerns(object); });
}

void SequenceMotion::Show(float share) {
    const double time = share >= 1 ? TheEnd : std::max(share, 0.0f) * Seconds();
    // Backwards the later steps come first, so that of two that change one value the earlier has the last word.
    const bool isBackward = time < std::exchange(_shownTime, time);
    for (size_t index = 0; index < _steps.size() && IsRunning(); ++index) {
        // A copy, as a callback may add steps and so move the vector's contents.
        const Step step = _steps[isBackward ? _steps.size() - 1 - index : index];
        // The end is rounded as the starts are: a step has ended by the time that the one appended to it starts.
        const bool isOver = time >= static_cast<float>(step.Start + step.Played->Length());
        step.Played->Seek(isOver ? TheEnd : time - step.Start);
    }
}

void SequenceMotion::Restart() {
    _shownTime = 0;
    // Last to first, so that where steps share a value the earliest one's start remains.
    for (size_t index = _steps.size(); index-- > 0;)
        _steps[index].Played->Rewind();
}

void SequenceMotion::Ended(bool isStopped) {
    for (const Step& step : std::vector(_steps))
        step.Played->End(isStopped);
}

}  // namespace engine
