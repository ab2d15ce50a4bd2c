#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>

#include "engine/core/Object.h"

namespace engine {

struct RoutineRun;

/// Steps with waits between them:
///
///     Routine Greeter::Greet() {
///         co_await Seconds(1);
///         co_await Wave();  // another Routine
///         co_await Until([this] { return _answered; });
///     }
///     StartRoutine(this, Greet());
class [[nodiscard]] Routine {
public:
    struct promise_type;
    using Frame = std::coroutine_handle<promise_type>;

    struct promise_type {
        RoutineRun* Run = nullptr;
        std::exception_ptr Failure;

        Routine get_return_object() { return Routine(Frame::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { Failure = std::current_exception(); }
    };

    Routine(Routine&& other) noexcept : _frame(std::exchange(other._frame, {})) {}
    ~Routine();

    bool await_ready() const { return false; }
    void await_suspend(Frame caller);
    void await_resume() const;

private:
    friend struct RoutineRun;
    explicit Routine(Frame frame) : _frame(frame) {}

    Frame _frame;
};

/// What a routine waits for. It is asked once in each later frame.
class [[nodiscard]] Wait {
public:
    Wait(bool isOver, std::function<bool()> ends) : _isOver(isOver), _ends(std::move(ends)) {}

    bool await_ready() const { return _isOver; }
    void await_suspend(Routine::Frame frame);
    void await_resume() const {}

private:
    bool _isOver;
    std::function<bool()> _ends;
};

Wait NextFrame();
Wait Seconds(float seconds);
/// Waits for a condition; not at all if it holds already.
Wait Until(std::function<bool()> condition);

/// A started routine. Dropping the handle stops nothing; stopping twice, or from inside, is harmless.
class RunningRoutine {
public:
    RunningRoutine() = default;
    explicit RunningRoutine(std::weak_ptr<RoutineRun> run) : _run(std::move(run)) {}

    void Stop();
    bool IsRunning() const;

private:
    std::weak_ptr<RoutineRun> _run;
};

/// Runs the routine up to its first wait, and on in later frames for as long as its owner is there. Started from
/// another routine, it is detached from that one. What it throws is logged.
RunningRoutine StartRoutine(const Object* owner, Routine routine);

/// Called once a frame: goes on with the routines whose wait is over.
void ResumeRoutines();

}  // namespace engine
