#include "engine/time/Clock.h"

#include <algorithm>
#include <optional>
#include <vector>

#include "engine/core/Errors.h"
#include "engine/core/TakeOut.h"

namespace engine {

struct PendingCall::State {
    Lifetime Owner;
    float Period;
    std::optional<int> CallsLeft;  // none: until cancelled
    std::function<void()> Call;
    float Elapsed = 0;

    bool IsPending() const { return CallsLeft.value_or(1) > 0 && Owner.IsAlive(); }
};

namespace {

float deltaTime = 0;
double totalTime = 0;
int64_t frameNumber = 0;
std::vector<std::shared_ptr<PendingCall::State>> calls;

PendingCall Schedule(const Object* owner, float period, std::optional<int> count, std::function<void()> call) {
    using State = PendingCall::State;
    calls.push_back(std::make_shared<State>(State{Lifetime(owner), period, count, std::move(call)}));
    return PendingCall(calls.back());
}

void Advance(PendingCall::State& call) {
    call.Elapsed += deltaTime;
    if (!call.IsPending() || call.Elapsed < call.Period)
        return;
    call.Elapsed = 0;
    if (call.CallsLeft)
        --*call.CallsLeft;
    if (call.Call)
        Guarded("A delayed call", call.Call);
}

}  // namespace

float Clock::DeltaTime() {
    return deltaTime;
}

double Clock::Time() {
    return totalTime;
}

int64_t Clock::FrameNumber() {
    return frameNumber;
}

Event<float>& Clock::OnTick() {
    static Event<float> onTick;
    return onTick;
}

Event<float>& Clock::OnLateTick() {
    static Event<float> onLateTick;
    return onLateTick;
}

void Clock::BeginFrame(float seconds) {
    deltaTime = std::clamp(seconds, 0.0f, LongestFrame);
    totalTime += deltaTime;
    ++frameNumber;
}

void Clock::RunCalls() {
    OnTick().Raise(deltaTime);
    for (size_t index = 0, count = calls.size(); index < count; ++index)
        Advance(*calls[index]);
    TakeOut(calls, [](const auto& call) { return !call->IsPending(); });
}

void PendingCall::Cancel() {
    if (const auto state = _state.lock())
        state->CallsLeft = 0;
}

bool PendingCall::IsPending() const {
    const auto state = _state.lock();
    return state && state->IsPending();
}

PendingCall DelayedCall(const Object* owner, float seconds, std::function<void()> call) {
    return Schedule(owner, seconds, 1, std::move(call));
}

PendingCall RepeatCall(const Object* owner, float seconds, std::function<void()> call) {
    return Schedule(owner, seconds, std::nullopt, std::move(call));
}

PendingCall RepeatCall(const Object* owner, float seconds, int count, std::function<void()> call) {
    return Schedule(owner, seconds, count, std::move(call));
}

PendingCall NextFrameCall(const Object* owner, std::function<void()> call) {
    return DelayedCall(owner, 0, std::move(call));
}

}  // namespace engine
