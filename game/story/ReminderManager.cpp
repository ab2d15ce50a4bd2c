/*
 * Runs a cycle that looks for a target in need of attention, waits for a quiet moment and points a
 * hand at it. TryShowArrow plans the next hand; ShowArrow shows it and at once plans the one
 * after. The cycle starts when the game is loaded, and an activity that starts removes the hand
 * and begins the wait anew.
 */
#include "game/story/ReminderManager.h"

#include <algorithm>

#include "game/core/EventAggregator.h"
#include "game/interface/UIManager.h"
#include "game/interface/pointing/PointingHand.h"

namespace game {
namespace {

constexpr float QuietBeforeReminder = 2;
constexpr float ReminderRetry = 5;

}  // namespace

void ReminderManager::PostInitialize() {
    EventAggregator::instance->OnGameLoaded.AddOnce(this, [this] { TryShowArrow(QuietBeforeReminder); });
    EventAggregator::instance->OnActivityStart.Add(this, [this] { CancelPointer(nullptr); });
}

void ReminderManager::AddReminderTarget(Ref<IReminderTarget> target) {
    _targets.emplace(target->Priority(), target);
}

void ReminderManager::CancelPointer(const IReminderTarget* target) {
    if (!target || target == _currentTarget.Get())
        HidePointer();
    TryShowArrow(QuietBeforeReminder);
}

void ReminderManager::TryShowArrow(float delay) {
    // The calls below belong to this object, so replacing it drops the earlier plan and only one
    // stays pending.
    _delayedShowArrow = Make<Object>();
    const Object* waiting = _delayedShowArrow.Get();
    const auto first =
        std::ranges::find_if(_targets, [](const auto& each) { return each.second && each.second->NeedShowArrow(); });
    if (first == _targets.end()) {
        DelayedCall(waiting, ReminderRetry, [this, delay] { TryShowArrow(delay); });
        return;
    }
    // Time has passed since the target was chosen, so its need and the blocking activities are
    // checked again.
    const auto show = [this, target = first->second] {
        if (target && target->NeedShowArrow() && !UIManager::instance->HasBlockingActivities())
            ShowArrow(target);
        else
            TryShowArrow(QuietBeforeReminder);
    };
    UIManager::instance->WaitForActivities(
        waiting, [=] { DelayedCall(waiting, delay, show); }, 2);
}

void ReminderManager::ShowArrow(Ref<IReminderTarget> target) {
    HidePointer();
    target->HandleShown();
    _currentTarget = target;
    _hand = PointingHand::Create();
    if (_hand)
        _hand->PointAt(target->PointerTarget());
    _delayedHideArrow = DelayedCall(this, target->ShowTime(), [this] { HidePointer(); });
    // With a ShowTime of 3, the next delay is 5 seconds: 3 while this hand points and 2 of rest.
    TryShowArrow(target->ShowTime() + QuietBeforeReminder);
}

void ReminderManager::HidePointer() {
    // Otherwise the timer of an earlier hand could remove the next one too soon.
    _delayedHideArrow.Cancel();
    _currentTarget = nullptr;
    if (_hand)
        _hand->GetNode()->Destroy();
}

}  // namespace game
