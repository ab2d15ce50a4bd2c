#include "game/people/jobs/FarmBlocker.h"

#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/economy/SpeedupManager.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/economy/rewards/RewardObject.h"
#include "game/farm/SceneManager.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/people/heroes/IHeroTarget.h"
#include "game/player/state/SceneStates.h"

namespace game {

BlockerState& FarmBlocker::BlockerState() const {
    return dynamic_cast<game::BlockerState&>(State());
}

std::vector<ItemPileState> FarmBlocker::Reward() const {
    return ItemPileState::Create(Data().BlockerData->Reward);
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

bool FarmBlocker::TrySpeedUp(FarmCharacter& character) {
    const auto& task = character.SaveState->CurrentTask;
    if (BlockerState().Done || !task || task->TargetId != Id())
        return false;
    const float remaining = task->Timer.Remaining();
    if (!SpeedupManager::TrySpeedUp(remaining, std::to_string(Id()), SpeedUpTypes::Blocker))
        return false;
    Done(&character, true, static_cast<int>(remaining));
    character.FinishTask(true);
    return true;
}

JobRewardResult FarmBlocker::TryCollect(bool fromSpeedUp) {
    if (!BlockerState().Done)
        return JobRewardResult::NotDone;
    if (!RewardManager::TryPayForJob(Reward(), fromSpeedUp, CurrencySource::FinishClear, DataId()))
        return JobRewardResult::StorageFull;
    // Told before the blocker goes, so that whoever counts it can still ask what it was.
    EventAggregator::instance->HandleClearTrash(View());
    Complete();
    return JobRewardResult::Given;
}

void FarmBlocker::Complete() {
    OnCleared.Raise();
    SceneManager::instance->RemoveObject(*this);
}

}  // namespace game
