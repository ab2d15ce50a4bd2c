/*
 * Leads a hero through his jobs, which are recorded in his `SaveState` and looked up from there
 * each time, so they survive loading. Assigning a job starts it at its place, writes the record
 * and tells the place who comes. `TryFinishTask` checks whether the job is over and picks the
 * matching end. A timed task then makes way for the next in the queue; after the last one, an
 * upgrade or a clean-up, the hero goes home. Places are found by id and may be gone, so lookups
 * can give null.
 */
#include "game/people/heroes/FarmCharacter.h"

#include <cmath>

#include "engine/scene/ComponentClass.h"
#include "engine/scene/Roster.h"
#include "game/configuration/documents/Characters.h"
#include "game/configuration/documents/Heroes.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/farm/SceneManager.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/people/CharacterManager.h"
#include "game/people/heroes/HeroQueue.h"
#include "game/people/heroes/HeroTaskController.h"
#include "game/people/heroes/HeroTaskManager.h"

namespace game {
namespace {

// Null both for an object that is gone and for one that offers heroes no work.
IHeroTarget* PlaceOfWork(int objectId) {
    return dynamic_cast<IHeroTarget*>(SceneManager::instance->GetObjectViewById(objectId));
}

/// The things of the clean-up event are no objects of the farm. Those that stand there are on a roster.
IHeroTarget* PlaceOfCleanUp(int objectId) {
    const std::vector<IHeroTarget*>& places = Roster<IHeroTarget>::All();
    const auto found = std::ranges::find(places, objectId, &IHeroTarget::Id);
    return found != places.end() ? *found : nullptr;
}

}  // namespace

COMPONENT(FarmCharacter)

bool FarmCharacter::HasNoTasks() const {
    return HeroQueue::IsIdle(*SaveState);
}

bool FarmCharacter::TasksQueueIsFull() const {
    return HeroQueue::IsFull(*SaveState, CharacterManager::HeroTasksQueueMaxSize());
}

// A hurried job takes exactly its own seconds, without the hero's bonus. Otherwise a coefficient
// of 0.2 turns 100 seconds into 80.
float FarmCharacter::JobTime(int placeId, float usualTime) const {
    const auto& hurried = CharacterManager::instance->HurriedJob;
    return hurried && hurried->PlaceId == placeId ? hurried->Seconds : usualTime * (1 - GetHeroSpeedUpCoefficient());
}

IHeroTarget* FarmCharacter::TryGetCurrentTask() const {
    if (SaveState->UpgradeInProgress) {
        // The record leads to the house, but the job is the upgrade that runs there. A house
        // without one gives null, which `TryFinishTask` takes as finished.
        IHeroTarget* house = PlaceOfWork(SaveState->UpgradeInProgress->TargetId);
        return house ? house->RunningUpgrade() : nullptr;
    }
    if (SaveState->CleanEventInProgress)
        return PlaceOfCleanUp(SaveState->CleanEventInProgress->TargetId);
    return SaveState->CurrentTask ? PlaceOfWork(SaveState->CurrentTask->TargetId) : nullptr;
}

// Beginning

bool FarmCharacter::CanTakeTask(bool ignoreQueueFullness) const {
    // Only a timed task can have others waiting behind it.
    return !TasksQueueIsFull() || (ignoreQueueFullness && SaveState->CurrentTask);
}

bool FarmCharacter::AssignTask(IHeroTarget& target, bool inFront, bool ignoreQueueFullness) {
    if (!CanTakeTask(ignoreQueueFullness))
        return false;

    // Read before the task is added, since afterwards the queue is no longer idle.
    const bool startsNow = HasNoTasks();
    // `StartTask` runs before the queue changes. If it yields no task, `value` throws and the
    // queue is as it was.
    const HeroTaskState& task = HeroQueue::Add(*SaveState, target.StartTask(*this).value(), inFront);
    if (startsNow) {
        target.HeroAssigned(*this);
        target.LoadTask(*this);
    } else {
        // The hero is still busy elsewhere, so this place only gets the waiting task to show and
        // is not told that he is coming.
        target.LoadTask(*this, task);
    }
    return true;
}

void FarmCharacter::AssignUpgrade(IHeroTarget& target) {
    target.StartTask(*this);
    // Recorded before the place hears of him, so that `TryGetCurrentTask` already knows the job by
    // then.
    SaveState->UpgradeInProgress = {target.Id()};
    target.HeroAssigned(*this);
}

void FarmCharacter::AssignCleanEvent(IHeroTarget& target) {
    target.StartTask(*this);
    SaveState->CleanEventInProgress = {target.Id()};
    target.HeroAssigned(*this);
}

// Ending

void FarmCharacter::TryFinishTask() {
    if (HasNoTasks())
        return;
    const IHeroTarget* target = TryGetCurrentTask();
    if (SaveState->UpgradeInProgress) {
        // A missing place counts as done; otherwise the hero would be bound to it forever.
        if (!target || target->TimeToClear() <= 0)
            FinishUpgrade();
    } else if (SaveState->CleanEventInProgress) {
        // The manager knows whether the cleaning still goes on, so the place itself is not asked.
        if (!CharacterManager::instance->IsBeingCleaned(SaveState->CleanEventInProgress->TargetId))
            FinishCleanEvent();
    } else if (SaveState->CurrentTask && (!target || SaveState->CurrentTask->Timer.IsDone())) {
        FinishTask(false);
    }
}

void FarmCharacter::FinishTask(bool fromSpeedUp) {
    if (!SaveState->CurrentTask)
        return;
    // Timer and place are taken before `Advance`, which moves the queue on; afterwards
    // `CurrentTask` is the next task or empty. With a target of 60 seconds and 20 remaining, 40
    // are reported as worked.
    const TimerState timer = SaveState->CurrentTask->Timer;
    IHeroTarget* target = TryGetCurrentTask();
    HeroQueue::Advance(*SaveState);
    if (target) {
        target->Done(*this);
        if (target->GetJobType() == JobType::Cityorder)
            ReportTask(*target, fromSpeedUp, timer.TargetSeconds() - timer.Remaining());
    }
    SaveState->CurrentTask ? GoOnWithNextTask() : GoHome();
}

// Needs `HeroData`, so it is not for a person of the story. `coins` counts only the soft currency
// in the price, and `kind` stays empty for a place without a task request. Seconds are rounded, so
// 59.6 is reported as 60.
void FarmCharacter::ReportTask(const IHeroTarget& target, bool fromSpeedUp, float secondsWorked) const {
    int coins = 0;
    for (const ItemPileState& pile : target.Cost())
        coins += pile.ItemName == InventoryManager::SoftCurrency().Id ? pile.Count : 0;
    const auto* building = dynamic_cast<const IHeroTaskTarget*>(&target);
    std::string kind;
    if (building && building->TaskState().TaskRequest)
        kind = NameOf(building->TaskState().TaskRequest->Specialization);
    const HeroTaskManager& tasks = *HeroTaskManager::instance;
    EventAggregator::instance->HandleHeroTaskCompleted(tasks.GetTotalAvailableTasks(),
                                                       tasks.GetHeroAvailableTasks(*HeroData), coins, fromSpeedUp, kind,
                                                       HeroData->Name, static_cast<int>(std::lrint(secondsWorked)));
}

void FarmCharacter::GoOnWithNextTask() {
    const auto& hurried = CharacterManager::instance->HurriedJob;
    const HeroTaskState& task = *SaveState->CurrentTask;
    // The hurry may concern a task that was still waiting, whose time was set earlier. It is
    // shortened now that its turn has come, unless it is already over.
    if (hurried && hurried->PlaceId == task.TargetId && !task.Timer.IsDone())
        HeroQueue::EndCurrentIn(*SaveState, hurried->Seconds);
    ComeOutside();
    // If the place has gone, nothing is begun here, and the next `TryFinishTask` ends the task.
    if (IHeroTarget* next = TryGetCurrentTask()) {
        next->HeroAssigned(*this);
        next->LoadTask(*this);
    }
}

void FarmCharacter::FinishUpgrade() {
    // `Done` comes before the reset, because the place can only be found while the record exists.
    if (IHeroTarget* target = TryGetCurrentTask())
        target->Done(*this);
    SaveState->UpgradeInProgress.reset();
    GoHome();
    EventAggregator::instance->HandleHeroBuildingUpgradeCompleted();
}

void FarmCharacter::FinishCleanEvent() {
    SaveState->CleanEventInProgress.reset();
    GoHome();
    EventAggregator::instance->HandleHeroBuildingUpgradeCompleted();
}

// A timed task only has its clock run out. For the other jobs the place is told at once, while the
// record stays until `TryFinishTask` clears it.
void FarmCharacter::ForceCompleteCurrentTask() {
    if (SaveState->CurrentTask)
        HeroQueue::EndCurrentIn(*SaveState, 0);
    else if (IHeroTarget* target = TryGetCurrentTask())
        target->Done(*this);
}

void FarmCharacter::GoHome() {
    ComeOutside();
    ClearActiveCommandsQueue(true, true);
}

void FarmCharacter::ComeOutside() {
    // A building lets him out itself, unless it has gone while he was in it.
    if (!SaveState->Active)
        CharacterManager::instance->Spawn(*ChibiData, true);
}

// Going on

void FarmCharacter::LoadToTask() {
    IHeroTarget* target = TryGetCurrentTask();
    if (target)
        target->HeroAssigned(*this);
    // Without a place to return to, he stands where he was last, not at the spot of a job that no
    // longer exists.
    PlaceAt(target ? SaveState->TaskPosition : SaveState->Position);

    if (target && SaveState->CurrentTask) {
        target->LoadTask(*this);
        // Such a place has him inside while the time runs, so he is taken off the farm. If the
        // time is already over he stays, ready for `TryFinishTask`.
        if (dynamic_cast<IHeroTaskTarget*>(target) && !SaveState->CurrentTask->Timer.IsDone())
            CharacterManager::instance->Remove(ChibiData->Id);
    }
    // Waiting tasks whose place is gone are passed over here but stay in the queue.
    for (const HeroTaskState& task : SaveState->SubTasks) {
        if (IHeroTarget* place = PlaceOfWork(task.TargetId))
            place->LoadTask(*this, task);
    }
}

void FarmCharacter::ReturnToTask(bool fromCutscene) {
    IHeroTarget* target = TryGetCurrentTask();
    if (!target || !CharacterManager::instance->UpdatingHeroes())
        return;
    // The scene may have ended with his exit. One who works indoors can stay out of sight.
    if (target->GetJobType() == JobType::Scavenging || target->GetJobType() == JobType::CleanEvent)
        ComeOutside();
    // A cutscene may have moved him and left commands behind, so he is put back at his work first.
    if (fromCutscene) {
        PlaceAt(SaveState->TaskPosition);
        ClearActiveCommandsQueue(true, false);
    }
    target->HeroAssigned(*this);
}

}  // namespace game
