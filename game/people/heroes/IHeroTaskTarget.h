#pragma once

#include "game/people/heroes/IHeroTarget.h"

namespace game {

class UIOrbNewTask;
class UIOrbTaskTimer;
class UIOrbWorkerQueue;

/// A house or a communal building, whose people ask the heroes for help. Its `HeroTaskController` makes and destroys
/// the orbs.
class IHeroTaskTarget : public IHeroTarget {
public:
    Ref<UIOrbTaskTimer> TimerOrb;
    Ref<UIOrbNewTask> NewTaskOrb;
    Ref<UIOrbWorkerQueue> QueueOrb;

    virtual IHeroTaskState& TaskState() const = 0;
    virtual const std::string& DataId() const = 0;
    /// Does what a tap on the building does: it opens the heroes' menu.
    virtual void Click() = 0;
    /// Called when a request has been rewarded.
    virtual void TaskRewarded() {}
    /// Tells the hub that the building was tapped.
    virtual void SceneObjectClick() = 0;

protected:
    ~IHeroTaskTarget() = default;
};

}  // namespace game
