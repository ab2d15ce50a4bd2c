#include "engine/time/Routine.h"

#include <algorithm>
#include <vector>

#include "engine/core/Errors.h"
#include "engine/core/Released.h"
#include "engine/core/TakeOut.h"
#include "engine/time/Clock.h"

namespace engine {

struct RoutineRun {
    RoutineRun(const Object* owner, Routine routine) : Owner(owner), Outermost(std::move(routine)) {
        Enter(Outermost._frame);
    }

    bool IsRunning() const { return !Nesting.empty() && !Stopped && Owner.IsAlive(); }

    void Enter(Routine::Frame frame) {
        frame.promise().Run = this;
        Nesting.push_back(frame);
    }

    void Resume() {
        Ends = nullptr;
        while (IsRunning() && !Ends) {
            const Routine::Frame innermost = Nesting.back();
            innermost.resume();
            if (innermost.done())
                Nesting.pop_back();
        }
        WaitingSince = Clock::FrameNumber();
        Guarded("A routine", [this] { Outermost.await_resume(); });
    }

    bool IsWaitOver() {
        try {
            return IsRunning() && WaitingSince != Clock::FrameNumber() && Ends();
        } catch (...) {
            LogFailure("A routine's wait");
            Stopped = true;
            return false;
        }
    }

    Lifetime Owner;
    Routine Outermost;
    std::vector<Routine::Frame> Nesting;
    std::function<bool()> Ends;
    int64_t WaitingSince = 0;
    bool Stopped = false;
};

namespace {

std::vector<std::shared_ptr<RoutineRun>> runs;

void DropEnded() {
    TakeOut(runs, [](const auto& run) { return !run->IsRunning(); });
}

// The destructors of a routine's locals may use its owner, so they must run before that is destroyed.
const Object process;
const Subscription dropBeforeOwners = OnDestroyingReleased().Add(&process, DropEnded);

}  // namespace

Routine::~Routine() {
    if (_frame)
        _frame.destroy();
}

void Routine::await_suspend(Frame caller) {
    caller.promise().Run->Enter(_frame);
}

void Routine::await_resume() const {
    if (_frame.promise().Failure)
        std::rethrow_exception(_frame.promise().Failure);
}

void Wait::await_suspend(Routine::Frame frame) {
    frame.promise().Run->Ends = std::move(_ends);
}

Wait NextFrame() {
    return {false, [] { return true; }};
}

Wait Seconds(float seconds) {
    return {false, [end = Clock::Time() + std::max(0.0f, seconds)] { return Clock::Time() >= end; }};
}

Wait Until(std::function<bool()> condition) {
    const bool holds = condition();
    return {holds, std::move(condition)};
}

void RunningRoutine::Stop() {
    if (const auto run = _run.lock())
        run->Stopped = true;
}

bool RunningRoutine::IsRunning() const {
    const auto run = _run.lock();
    return run && run->IsRunning();
}

RunningRoutine StartRoutine(const Object* owner, Routine routine) {
    const auto run = std::make_shared<RoutineRun>(owner, std::move(routine));
    run->Resume();
    if (run->IsRunning())
        runs.push_back(run);
    return RunningRoutine(run);
}

void ResumeRoutines() {
    for (size_t index = 0, count = runs.size(); index < count; ++index) {
        if (RoutineRun& run = *runs[index]; run.IsWaitOver())
            run.Resume();
    }
    DropEnded();
}

}  // namespace engine
