#include "game/farm/models/ConstructionSpot.h"

#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/player/state/SceneStates.h"

namespace game {

void ConstructionSpot::Initialize(SceneObjectState& state, const cfg::SceneObject& data) {
    SceneObjectBase::Initialize(state, data);
    // A changed building time also holds for sites that stand already, but takes no paid speed-up back.
    TimerState& timer = ConstructionState().TimerState;
    if (data.ConstructionData && timer.TargetMillis() >= 0)
        timer.SetTargetWithoutResetPause(static_cast<float>(data.ConstructionData->Time.count()), false);
}

ConstructionSlotState& ConstructionSpot::ConstructionState() const {
    return dynamic_cast<ConstructionSlotState&>(State());
}

bool ConstructionSpot::IsReady() const {
    return ConstructionState().TimerState.IsDone();
}

float ConstructionSpot::TimeLeft() const {
    return ConstructionState().TimerState.Remaining();
}

double ConstructionSpot::Progress() const {
    return std::min<double>(ConstructionState().TimerState.Progress(), 1);
}

void ConstructionSpot::SpeedUp() {
    ConstructionState().TimerState.ForceComplete();
}

void ConstructionSpot::Complete(bool fromSpeedup) {
    if (IsEvolved())
        return;
    EventAggregator::instance->HandleObjectFinishBuilding(this, fromSpeedup);
    Evolve();
}

}  // namespace game
