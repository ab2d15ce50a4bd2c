/*
 * Ties a scene object to its saved event state by name: a completion event marks the state as
 * completed, and `ApplyState` takes over a saved state and shows it.
 */
#include "game/community/cleanup/AbstractWorldQteObject.h"

#include "game/core/EventAggregator.h"

namespace game {

void AbstractWorldQteObject::Created() {
    SaveState.QteObjectId = QteObjectName();
    if (EventAggregator* hub = EventAggregator::instance)
        hub->OnWorldQteCompleted.Add(this, &AbstractWorldQteObject::CheckWorldQteCompleted);
}

void AbstractWorldQteObject::CheckWorldQteCompleted(const std::string& worldQteName) {
    // The event carries just a name, so each object compares it with its own. The look isn't
    // refreshed here.
    if (worldQteName == QteObjectName())
        SaveState.IsCompleted = true;
}

void AbstractWorldQteObject::ApplyState(const QteObjectState& state) {
    if (state.QteObjectId != QteObjectName())
        return;
    SaveState = state;
    ApplyVisualState();
}

}  // namespace game
