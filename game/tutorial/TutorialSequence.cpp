#include "game/tutorial/TutorialSequence.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include <fmt/format.h>
#include <spdlog/spdlog.h>

#include "game/core/EventAggregator.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

IdMap<LessonRegistrator::Factory>& KnownLessons() {
    static IdMap<LessonRegistrator::Factory> lessons;
    return lessons;
}

}  // namespace

LessonRegistrator::LessonRegistrator(std::string_view name, Factory create) {
    KnownLessons().emplace(name, create);
}

LessonRegistrator::Factory LessonRegistrator::Find(std::string_view name) {
    const auto found = KnownLessons().find(name);
    return found != KnownLessons().end() ? found->second : nullptr;
}

void TutorialSequence::SendEvent(std::string step, TutorialType type) {
    EventAggregator::instance->HandleTutorialAnalyticsStepCompleted(std::move(step), static_cast<int>(type));
}

void TutorialSequence::Begin(std::string_view name, TutorialState& state) {
    _name = name;
    _state = &state;
    _isAfterReload = state.HasCompletedParts(name);
    Initialize();
    if (IsAlive())
        CreateSequence();
}

void TutorialSequence::Update(float deltaTime) {
    _currentPart = OpenPart();
    if (!_currentPart) {
        if (std::ranges::none_of(_delayedActions, &PendingCall::IsPending))
            Finish();
        return;
    }

    _elapsedTime += deltaTime;
    _lockedTime = IsPlayerLockedIn() ? _lockedTime + deltaTime : 0;
    if (_lockedTime >= LockTimeout)
        throw std::runtime_error("nothing is left that the player could tap");
    if (_elapsedTime >= StepsTimeout)
        return TutorialManager::instance->StopManager(true);

    TutorialSequencePart& part = *_currentPart;
    const auto step = std::ranges::find(part.TutorialSteps, false, &TutorialSequenceQuestStep::Completed);
    if (step != part.TutorialSteps.end() && (!step->DetermineStep || step->DetermineStep()) && IsAlive())
        Fire(part, *step);
}

void TutorialSequence::Fire(TutorialSequencePart& part, TutorialSequenceQuestStep& step) {
    step.Completed = true;
    _elapsedTime = _lockedTime = 0;
    _isAfterReload = false;
    CancelDelayedActions();
    HandleNewPart();
    if (part.AutoComplete && std::ranges::all_of(part.TutorialSteps, &TutorialSequenceQuestStep::Completed))
        CompleteSequencePart(part.Name);
    if (step.StepAction)
        step.StepAction();
}

TutorialSequencePart* TutorialSequence::OpenPart() {
    const auto open = std::ranges::find_if(TutorialParts, [this](auto& part) { return !IsPartCompleted(part.Name); });
    return open != TutorialParts.end() ? &*open : nullptr;
}

std::string TutorialSequence::Place() const {
    if (!_currentPart)
        return _name;
    const auto fired = std::ranges::count(_currentPart->TutorialSteps, true, &TutorialSequenceQuestStep::Completed);
    return fmt::format("{}, after {} steps of \"{}\"", _name, fired, _currentPart->Name);
}

void TutorialSequence::CompleteSequencePart(std::string_view name) {
    _state->CompletePart(_name, name);
}

void TutorialSequence::UnCompleteSequencePart(std::string_view name) {
    _state->UnCompletePart(_name, name);
    for (TutorialSequencePart& part : TutorialParts) {
        if (part.Name != name && &part != _currentPart)
            continue;
        for (TutorialSequenceQuestStep& step : part.TutorialSteps)
            step.Completed = false;
    }
}

bool TutorialSequence::IsPartCompleted(std::string_view name) const {
    return _state->PartIsCompleted(_name, name);
}

void TutorialSequence::FallbackSequencePart(int toStep) {
    if (!_currentPart)
        return;
    for (int step = std::max(toStep, 0); step < std::ssize(_currentPart->TutorialSteps); ++step)
        _currentPart->TutorialSteps[step].Completed = false;
}

void TutorialSequence::ForwardSequencePart(int toStep) {
    if (!_currentPart)
        return;
    for (int step = 0; step < toStep && step < std::ssize(_currentPart->TutorialSteps); ++step)
        _currentPart->TutorialSteps[step].Completed = true;
}

void TutorialSequence::SetData(std::string_view key, CustomValue value) {
    if (TutorialSequenceState* saved = _state->FindSequence(_name))
        saved->CustomData[std::string(key)] = std::move(value);
}

const CustomValue* TutorialSequence::FindData(std::string_view key) const {
    const TutorialSequenceState* saved = _state->FindSequence(_name);
    if (!saved)
        return nullptr;
    const auto found = saved->CustomData.find(key);
    return found != saved->CustomData.end() ? &found->second : nullptr;
}

std::optional<int> TutorialSequence::GetNumber(std::string_view key) const {
    const CustomValue* value = FindData(key);
    if (const auto* whole = std::get_if<int64_t>(value))
        return static_cast<int>(*whole);
    if (const auto* number = std::get_if<double>(value))
        return static_cast<int>(std::lrint(*number));
    return {};
}

std::optional<std::string> TutorialSequence::GetText(std::string_view key) const {
    const auto* text = std::get_if<std::string>(FindData(key));
    return text ? std::optional(*text) : std::nullopt;
}

void TutorialSequence::DelayCall(float seconds, StepAction action) {
    _delayedActions.push_back(DelayedCall(this, seconds, std::move(action)));
}

void TutorialSequence::CancelDelayedActions() {
    for (PendingCall& call : std::exchange(_delayedActions, {}))
        call.Cancel();
}

void TutorialSequence::StartWaiter(std::string_view name, float seconds, StepAction onComplete) {
    if (!IsWaiterActive(name))
        _waiters.emplace_back(name, DelayedCall(
                                        this, seconds, onComplete ? std::move(onComplete) : [] {}));
}

bool TutorialSequence::IsWaiterActive(std::string_view name) const {
    return std::ranges::any_of(_waiters,
                               [&](auto& waiter) { return waiter.first == name && waiter.second.IsPending(); });
}

void TutorialSequence::Undo() {
    while (!_undo.empty()) {
        const StepAction undo = std::move(_undo.back());
        _undo.pop_back();
        try {
            undo();
        } catch (const std::exception& error) {
            spdlog::error("Cannot tidy up after the lesson {}: {}", _name, error.what());
        }
    }
}

void TutorialSequence::Postpone() {
    if (TutorialManager::instance->Current() != this)
        return;
    _state->UnCompleteSequence(_name);
    TutorialManager::instance->StopManager(true);
}

void TutorialSequence::Interrupt() {
    if (TutorialManager::instance->Current() != this)
        return;
    _state->FindSequence(_name)->Active = false;
    TutorialManager::instance->StopManager(true);
}

void TutorialSequence::Finish(std::string_view next) {
    TutorialManager& lessons = *TutorialManager::instance;
    if (lessons.Current() != this)
        return;
    lessons.CompleteSequence(_name);
    // Who heard of the completion may have started another lesson, which has stopped this one.
    if (TutorialManager::IsTaught(next))
        lessons.RunSequence(next);
    else if (lessons.Current() == this)
        lessons.StopManager(true);
}

}  // namespace game
