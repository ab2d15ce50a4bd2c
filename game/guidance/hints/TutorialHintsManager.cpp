/*
 * Decides when a hint is shown and by whom. It holds one checker for each supported hint of the
 * settings while the requirement is met, refreshes them every second and tries to activate a hint
 * every frame. A hint appears only when the player is idle, the camera rests and no worker in view
 * already shows one; the most urgent hint then goes to a worker in view. Completed and ignored
 * hints end in the same handler, which restarts the delays of all.
 */
#include "game/guidance/hints/TutorialHintsManager.h"

#include <algorithm>

#include "game/camera/FarmCamera.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Tutorials.h"
#include "game/core/CheatManager.h"
#include "game/core/EventAggregator.h"
#include "game/core/Unasked.h"
#include "game/interface/UIManager.h"
#include "game/people/workers/FarmWorker.h"
#include "game/people/workers/WorkersManager.h"
#include "game/scripting/LuaExtension.h"
#include "game/scripting/LuaRegistrator.h"
#include "game/tutorial/LessonNames.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

// A lower number is more urgent: 1 beats 3. Equal priorities don't replace each other, so the
// first one found stays.
bool IsMoreUrgent(const TutorialHintBase* hint, const TutorialHintBase* than) {
    return hint && (!than || hint->Data.Priority < than->Data.Priority);
}

const LuaRegistrator hintFunctions([](Script& script) {
    script.Register("completeHintTimers", [] { TutorialHintsManager::instance->CompleteHintsTimer(); });
    script.Register("forceHint", [](std::string id) {
        CheatManager::ForceHintName = std::move(id);
        // Disabling comes before completing the timers, because it restarts the timer of an active
        // hint and would undo the completion.
        TutorialHintsManager::instance->DisableHints();
        TutorialHintsManager::instance->CompleteHintsTimer();
    });
});

}  // namespace

void TutorialHintsManager::Initialize(PlayerState& /*state*/) {
    _playerInactiveTimer.SetTarget(DB::TutorialHintSettings().PlayerInactiveRunDelay);
    EventAggregator::instance->OnPlayerControlReceived.Add(this, &TutorialHintsManager::TryChangeState);
}

void TutorialHintsManager::PostInitialize() {
    EventAggregator& hub = *EventAggregator::instance;
    hub.OnLevelUp.Add(this, [this] { TryChangeState(); });
    // Time spent in a window doesn't count as idleness: the timer stops when one is enqueued and
    // is reset when one goes.
    hub.OnEnqueueWindow.Add(this, [this] { _playerInactiveTimer.Pause(); });
    hub.OnDeEnqueueWindow.Add(this, [this] { _playerInactiveTimer.Reset(); });
    hub.OnHintCompleted.Add(this, &TutorialHintsManager::HintCompleted);
    hub.OnHintIgnored.Add(this, &TutorialHintsManager::HintCompleted);
    hub.OnWorkerFree.Add(this, &TutorialHintsManager::HandleWorkerFree);
    hub.OnSecondTick.Add(this, [this] { UpdateHints(); });
    hub.OnFrameTick.Add(this, [this] { TryActivateHint(); });
}

bool TutorialHintsManager::Available() {
    return LuaExtension::IsTrue(DB::TutorialHintSettings().Requirement);
}

// Runs at each level-up and whenever the player gets control. When the hints are already active
// and still available, nothing happens, so the checkers are not created twice.
void TutorialHintsManager::TryChangeState() {
    if (!Available())
        Deactivate();
    else if (!_isActive)
        Activate();
}

void TutorialHintsManager::Activate() {
    for (const cfg::TutorialHint& data : DB::TutorialHintSettings().Hints) {
        // Hints found at activation are due at once, while those that UpdateHints() finds later
        // wait for their delay.
        if (std::optional<TutorialHintChecker> checker = TutorialHintChecker::Create(data))
            _checkers.emplace_back(std::move(*checker)).Check(true);
    }
    _isActive = true;
}

void TutorialHintsManager::Deactivate() {
    // Has to precede the clearing, which destroys the hints: the listeners still need them when
    // the event arrives.
    DisableHints();
    _checkers.clear();
    _isActive = false;
}

// The pointers are borrowed from the checkers. They hold until the next Check() or clear, so fetch
// the list anew instead of storing it.
std::vector<TutorialHintBase*> TutorialHintsManager::Hints() const {
    std::vector<TutorialHintBase*> hints;
    for (const TutorialHintChecker& checker : _checkers) {
        for (const Own<TutorialHintBase>& hint : checker.Hints())
            hints.push_back(hint.Get());
    }
    return hints;
}

void TutorialHintsManager::UpdateHints() {
    if (!TutorialManager::instance->IsTutorialCompleted())
        return;
    for (TutorialHintChecker& checker : _checkers)
        checker.Check(false);
}

void TutorialHintsManager::TryActivateHint() {
    const TutorialManager& lessons = *TutorialManager::instance;
    // A running lesson blocks hints, except the lesson about hints itself.
    if (!Unasked::Hints || !_isActive || (lessons.IsActiveAny() && !lessons.IsActive(Lessons::Hints)))
        return;
    const FarmCamera* camera = FarmCamera::Instance;
    if (!camera || UIManager::instance->IsTop())
        return;
    // Each frame of movement sets the timer again, so the delay counts from the last frame in
    // which the camera moved.
    if (camera->IsScrollToPosition() || camera->IsScrollingOrInertia())
        return _activateTimer.SetTarget(DB::TutorialHintSettings().NoScrollRunDelay);
    if (!_activateTimer.IsDone() || !_playerInactiveTimer.IsDone())
        return;
    const std::vector<FarmWorker*> workers = WorkersManager::instance->GetWorkersInView();
    const auto isSeen = [&](const TutorialHintBase* hint) {
        // A hint whose worker is out of view doesn't count, so another one may appear while its
        // orb still exists.
        return hint->IsShown() && std::ranges::count(workers, hint->GetWorker()) > 0;
    };
    if (std::ranges::any_of(Hints(), isSeen))
        return;

    TutorialHintBase* chosen = nullptr;
    FarmWorker* teller = nullptr;
    for (FarmWorker* worker : workers) {
        // With priorities 5, 2 and 2 for three workers in turn, the second worker tells his hint.
        if (TutorialHintBase* hint = GetHintByPriority(*worker); IsMoreUrgent(hint, chosen)) {
            chosen = hint;
            teller = worker;
        }
    }
    if (chosen)
        chosen->Activate(*teller);
}

TutorialHintBase* TutorialHintsManager::GetHintByPriority(const FarmWorker& worker) const {
    TutorialHintBase* chosen = nullptr;
    for (TutorialHintBase* hint : Hints()) {
        if (hint->IsAvailableTo(worker) && IsMoreUrgent(hint, chosen))
            chosen = hint;
    }
    return chosen;
}

// The hints are refreshed first so that the new ones get their timers completed too. The idle and
// camera conditions are bypassed. If the named hint is not available to this worker, his most
// urgent one is shown instead, and null is returned if he has none.
TutorialHintBase* TutorialHintsManager::ShowNow(FarmWorker& worker, std::string_view id) {
    UpdateHints();
    DisableHints();
    CompleteHintsTimer();
    const std::vector<TutorialHintBase*> hints = Hints();
    const auto named = std::ranges::find_if(
        hints, [&](const auto* hint) { return hint->Data.Id == id && hint->IsAvailableTo(worker); });
    TutorialHintBase* chosen = named != hints.end() ? *named : GetHintByPriority(worker);
    if (chosen)
        chosen->Activate(worker);
    return chosen;
}

/// A hint is over when the player takes its worker off the work that it is about.
void TutorialHintsManager::HandleWorkerFree(const FarmWorker* worker) {
    for (TutorialHintBase* hint : Hints()) {
        if (hint->IsShown() && hint->GetWorker() == worker)
            EventAggregator::instance->HandleHintIgnored(hint);
    }
}

void TutorialHintsManager::HintCompleted(TutorialHintBase* hint) {
    if (hint)
        hint->Disable();
    // The hints that were not shown start their delay again as well, so the next one doesn't
    // follow at once. This happens for a null hint too.
    std::ranges::for_each(Hints(), &TutorialHintBase::ResetTime);
}

// The timer for the player's inactivity is left alone, so TryActivateHint() may still have to wait
// for it.
void TutorialHintsManager::CompleteHintsTimer() {
    std::ranges::for_each(Hints(), &TutorialHintBase::CompleteTimer);
    _activateTimer.ForceComplete();
}

// Inactive hints ignore the call, and their timers run on.
void TutorialHintsManager::DisableHints() {
    std::ranges::for_each(Hints(), &TutorialHintBase::Disable);
}

}  // namespace game
