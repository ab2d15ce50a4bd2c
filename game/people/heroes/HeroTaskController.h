#pragma once

#include "game/configuration/Catalogue.h"
#include "game/people/heroes/IHeroTaskTarget.h"

namespace game {

/// Shows the request of one house or communal building through its life: it waits for a hero, is worked on, is done,
/// and is rewarded. The rules are `HeroTaskManager`'s. The building's view owns the controller, calls `Update` each
/// frame, and answers with it as a place of work.
class HeroTaskController : public Object {
public:
    HeroTaskController(IHeroTaskTarget& target, IHeroTaskState& state);

    /// The building's request. Null while there is none; its cost, reward and text are then empty, and its time is 0.
    HeroTaskRequestState* State() const { return _state.TaskRequest ? &*_state.TaskRequest : nullptr; }
    cfg::Specialization Specialization() const { return _state.TaskRequest.value().Specialization; }
    std::vector<ItemPileState> Cost() const;
    std::vector<ItemPileState> Reward() const;
    float RequestTime() const;
    /// What the building's people say about the request. Null for a request that has words of its own.
    const cfg::HeroTaskMessageData* MessageData() const;
    /// The text key of what they ask for.
    std::string Description() const;

    /// The orb that is shown now: it offers the request, counts its time or holds its reward. Null if none is.
    Node* Orb() const;

    void Update();

    HeroTaskState StartTask(FarmCharacter& character, int targetId);
    void LoadTask(FarmCharacter& handler);
    void LoadTask(FarmCharacter& handler, const HeroTaskState& task);
    void Done();
    /// Declines a request that no hero has taken, and starts the wait for the next one.
    void CancelTask();

    /// Answers a tap on the building or on one of its orbs.
    void TaskOrbClick();
    /// Hands out the reward of a request that is done. A full storage refuses it, except after a speed-up.
    void GiveReward(bool fromSpeedup, bool lookAtTarget);

private:
    void Leave() override;

    template <class Orb>
    Ref<Orb> CreateOrb();
    void CreateNewTaskOrb();
    void ShowTask(const TimerState& timer, bool isQueued);
    void SpeedUp();
    /// The text key of what the building's people say when the request is done.
    std::string Thanks() const;
    void ShowThanks(const std::string& term) const;

    IHeroTaskTarget& _target;
    IHeroTaskState& _state;
    /// Whether the task still waits in its hero's queue.
    bool _subTask = false;
    /// A copy of the task's timer, which the timer orb reads.
    TimerState _shownTimer;
    std::optional<cfg::Specialization> _shownIcon;
    /// All orbs that were made here. The building, which knows some, may be gone by the time they are destroyed.
    std::vector<Ref<Node>> _orbs;
};

}  // namespace game
