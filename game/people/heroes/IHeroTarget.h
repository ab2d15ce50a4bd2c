#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/core/EventPayloads.h"
#include "game/player/state/HeroStates.h"

namespace engine {
class Node;
}

namespace game {

class UIOrbNewTask;
class UIOrbTaskTimer;
class UIOrbWorkerQueue;

enum class JobType { Scavenging, Cityorder, BuildingUpgrade, CleanEvent };

/// A place at which a hero works. Whatever implements it is an Object too, so that it can be kept as a `Ref`.
class IHeroTarget {
public:
    /// Gives the task for the hero's queue, with the time that this hero needs; none for a job that has its own timer.
    virtual std::optional<HeroTaskState> StartTask(FarmCharacter& character) = 0;
    /// The hero is to go there now.
    virtual void HeroAssigned(FarmCharacter& character) = 0;
    virtual void Done(FarmCharacter& character) = 0;
    /// Shows the hero's current task, or one that waits. A task moves along the queue: keep a copy of its timer, never
    /// a pointer to it.
    virtual void LoadTask(FarmCharacter& /*handler*/) {}
    virtual void LoadTask(FarmCharacter& /*handler*/, const HeroTaskState& /*task*/) {}
    /// While the heroes' menu is open for it.
    virtual void SelectAsTarget(bool /*selected*/) {}
    /// The player declines the job.
    virtual void CancelTask() {}

    /// Both are terms.
    virtual std::string Label() const = 0;
    virtual std::string Description() const = 0;
    virtual Node* OrbAnchor() const = 0;
    /// What the hero faces.
    virtual Node* OffsetTransform() const = 0;
    /// Where he may stand.
    virtual const std::vector<Ref<Node>>& CharacterAnchor() const = 0;
    virtual std::vector<ItemPileState> Reward() const = 0;
    virtual std::vector<ItemPileState> Cost() const = 0;
    /// Seconds, without any hero's bonus. For a job that has its own timer: what is left of that.
    virtual float TimeToClear() const = 0;
    /// Of its object on the farm.
    virtual int Id() const = 0;
    virtual JobType GetJobType() const = 0;
    /// A house's second place of work, from the start of its upgrade on.
    virtual IHeroTarget* RunningUpgrade() { return nullptr; }

protected:
    ~IHeroTarget() = default;
};

/// A building whose people ask for help. Its `HeroTaskController` makes the orbs, and takes them along when it goes.
class IHeroTaskTarget : public IHeroTarget {
public:
    Ref<UIOrbTaskTimer> TimerOrb;
    Ref<UIOrbNewTask> NewTaskOrb;
    Ref<UIOrbWorkerQueue> QueueOrb;

    virtual IHeroTaskState& TaskState() const = 0;
    virtual const std::string& DataId() const = 0;
    /// Opens the heroes' menu, as a tap on any object opens what belongs to it.
    virtual void Click() = 0;
    virtual void TaskRewarded() {}
    /// Tells the hub of a tap.
    virtual void SceneObjectClick() = 0;

protected:
    ~IHeroTaskTarget() = default;
};

}  // namespace game
