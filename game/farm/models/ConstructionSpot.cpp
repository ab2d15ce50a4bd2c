/*
 * Runs a building site on a timer kept in the saved state. `Initialize` brings the timer up to
 * date and lets it run once the tutorial is over. Speeding up only finishes the timer, and
 * `Complete` is the separate step that announces the building and evolves the site.
 */
#include "game/farm/models/ConstructionSpot.h"

#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/economy/SpeedupManager.h"
#include "game/player/state/SceneStates.h"
#include "game/tutorial/TutorialManager.h"

namespace game {

void ConstructionSpot::Initialize(SceneObjectState& state, const cfg::SceneObject& data) {
    // The base comes first, since the timer below is reached through the state.
    SceneObjectBase::Initialize(state, data);
    // A changed building time also holds for sites that stand already, but a finished one stays finished.
    const bool isFinished = Timer().TargetMillis() != 0 && IsReady();
    // A target of 0 counts as not set yet, so a new site gets its time even if its timer already
    // reads as done.
    if (data.ConstructionData && !isFinished)
        Timer().SetTargetWithoutResetPause(static_cast<float>(data.ConstructionData->Time.count()), false);

    // A farm may have been saved during the first lessons, with its sites paused.
    if (TutorialManager::instance->IsTutorialCompleted())
        Timer().Resume();
    else
        EventAggregator::instance->OnTutorialCompleted.Add(this, [this] { Timer().Resume(); });
}

ConstructionSlotState& ConstructionSpot::ConstructionState() const {
    // A state of another type makes this cast throw `std::bad_cast`.
    return dynamic_cast<ConstructionSlotState&>(State());
}

TimerState& ConstructionSpot::Timer() const {
    return ConstructionState().TimerState;
}

bool ConstructionSpot::IsReady() const {
    return Timer().IsDone();
}

float ConstructionSpot::TimeLeft() const {
    return Timer().Remaining();
}

double ConstructionSpot::Progress() const {
    // Progress past the end is cut to 1, so 1.2 reads as 1.
    return std::min<double>(Timer().Progress(), 1);
}

ConstructionPayment ConstructionSpot::TrySpeedUp() {
    // A finished site returns before anything can be charged.
    if (IsReady())
        return ConstructionPayment::NotDue;
    // During the tutorial the first test fails, so `SpeedupManager` isn't asked and the speedup
    // goes through without payment.
    if (TutorialManager::instance->IsTutorialCompleted() &&
        !SpeedupManager::TrySpeedUp(TimeLeft(), DataId(), SpeedUpTypes::Building))
        return ConstructionPayment::TooExpensive;
    SpeedUp();
    return ConstructionPayment::Paid;
}

void ConstructionSpot::SpeedUp() {
    Timer().ForceComplete();
}

void ConstructionSpot::Complete(bool fromSpeedup) {
    // A second call does nothing, so one building isn't announced twice.
    if (IsEvolved())
        return;
    // Listeners are told before the site evolves, so they still meet it as a construction site.
    EventAggregator::instance->HandleObjectFinishBuilding(this, fromSpeedup);
    Evolve();
}

}  // namespace game
