/*
 * Carries one hint through its cycle: it waits for its timer, is activated for a worker, and
 * starts to wait again once disabled. The orb is created at the first activation, reused for later
 * ones and destroyed with the hint. Both changes of state are announced through the
 * EventAggregator, and the orb hides on the second.
 */
#include "game/guidance/hints/TutorialHintBase.h"

#include "game/configuration/documents/Tutorials.h"
#include "game/core/EventAggregator.h"
#include "game/core/time/DateUtils.h"
#include "game/guidance/hints/TutorialHintOrb.h"
#include "game/interface/UIManager.h"
#include "game/interface/finding/FindManager.h"
#include "game/people/workers/FarmWorker.h"
#include "game/production/ProductionObjectBase.h"

namespace game {

// _isBound records that a building was given. Should _building be null later, the hint then fits
// no worker instead of fitting them all.
TutorialHintBase::TutorialHintBase(const cfg::TutorialHint& data, std::string target, ProductionObjectBase* building,
                                   bool forceTimer)
    : Data(data), Selector{{.Target = std::move(target)}, data.Type}, _building(building), _isBound(building) {
    if (!forceTimer)
        ResetTime();
}

TutorialHintBase::~TutorialHintBase() {
    if (_orb)
        _orb->GetNode()->Destroy();
}

TutorialHintOrb* TutorialHintBase::Orb() const {
    return _orb;
}

bool TutorialHintBase::IsShown() const {
    return _orb && _orb->IsVisible();
}

bool TutorialHintBase::IsAvailableTo(const FarmWorker& worker) const {
    // A building without a worker yields null here, which equals no worker's address, so its hint
    // waits.
    return !IsActive() && _timer.IsDone() && (!_isBound || GetWorker() == &worker);
}

FarmWorker* TutorialHintBase::GetWorker() const {
    if (IsActive())
        return _worker;
    return _building ? _building->GetWorker() : nullptr;
}

void TutorialHintBase::Activate(FarmWorker& worker) {
    _worker = &worker;
    _currentState = TutorialHintState::Active;
    Node* place = worker.GetTransform();
    if (!_orb && place)
        _orb = UIManager::instance->CreateOrb<TutorialHintOrb>(place);
    if (_orb) {
        _orb->SetTargetTransform(place);
        _orb->SetContent(*this);
        _orb->SetVisibility(true);
    }
    EventAggregator::instance->HandleHintShown(this);
}

void TutorialHintBase::Disable() {
    if (!IsActive())
        return;
    // The state changes before the event goes out, so a listener that calls Disable() again
    // returns at once.
    _currentState = TutorialHintState::Inactive;
    ResetTime();
    EventAggregator::instance->HandleHintDisabled(this);
}

void TutorialHintBase::DisableTutorialHand() const {
    FindManager::instance->CancelHintTarget(Selector);
}

void TutorialHintBase::ResetTime() {
    _timer.SetTarget(DateUtils::SecondsIn(Data.ActivateDelay));
}

}  // namespace game
