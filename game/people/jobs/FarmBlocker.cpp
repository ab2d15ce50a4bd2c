#include "game/people/jobs/FarmBlocker.h"

#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/farm/SceneManager.h"
#include "game/player/state/SceneStates.h"

namespace game {

BlockerState& FarmBlocker::BlockerState() const {
    return dynamic_cast<game::BlockerState&>(State());
}

HeroTaskState FarmBlocker::StartTask(FarmCharacter* character) {
    BlockerState().InWork = true;
    HeroTaskState task;
    task.TargetId = Id();
    task.Timer.SetTarget(static_cast<float>(Data().BlockerData->TimeToClear.count()), true);
    EventAggregator::instance->HandleBlockerClearStart(this, character);
    return task;
}

void FarmBlocker::Done(FarmCharacter* character, bool fromSpeedUp, int timeRemain) {
    BlockerState().Done = true;
    EventAggregator::instance->HandleBlockerClearFinish(this, character, fromSpeedUp, timeRemain);
}

void FarmBlocker::Complete() {
    OnCleared.Raise();
    SceneManager::instance->RemoveObject(*this);
}

}  // namespace game
