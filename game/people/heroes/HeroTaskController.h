#pragma once

#include "game/configuration/Catalogue.h"
#include "game/people/heroes/IHeroTarget.h"

namespace game {

/// Leads the request of one house or communal building through its life: it waits for a hero, is worked on, is done,
/// and is rewarded. The building's view owns the controller, calls `Update` each frame, and answers with it as a place
/// of work.
class HeroTaskController : public Object {
public:
    HeroTaskController(IHeroTaskTarget& target, IHeroTaskState& state);

    /// None while the building asks for nothing; the lists and the text are then empty, and the time is 0.
    HeroTaskRequestState* State() const { return _state.TaskRequest ? &*_state.TaskRequest : nullptr; }
    cfg::Specialization Specialization() const { return _state.TaskRequest.value().Specialization; }
    std::vector<ItemPileState> Cost() const;
    std::vector<ItemPileState> Reward() const;
    float RequestTime() const;
    /// None for a request that has words of its own.
    const cfg::HeroTaskMessageData* MessageData() const;
    /// A term.
    std::string Description() const;

    /// The one that offers the request, counts its time or holds its reward; none while it shows none of them.
    Node* Orb() const;

    void Update();

    HeroTaskState StartTask(FarmCharacter& character, int targetId);
    void LoadTask(FarmCharacter& handler);
    void LoadTask(FarmCharacter& handler, const HeroTaskState& task);
    void Done();
    /// Drops a request that waits, and starts the wait for the next.
    void CancelTask();

    /// A tap on the building or on one of its orbs.
    void TaskOrbClick();
    /// Pays a request that is done. Unless `fromSpeedup`, a full storage leaves everything as it is.
    void GiveReward(bool fromSpeedup, bool lookAtTarget);

private:
    void Leave() override;

    template <class Orb>
    Ref<Orb> CreateOrb();
    void CreateNewTaskOrb();
    void ShowTask(const TimerState& timer, bool isQueued);
    void SpeedUp();
    void ShowThanks() const;
    void DropRequest();

    IHeroTaskTarget& _target;
    IHeroTaskState& _state;
    /// The task waits in its hero's queue.
    bool _subTask = false;
    /// What the timer orb reads.
    TimerState _shownTimer;
    std::optional<cfg::Specialization> _shownIcon;
    /// All that it has made. The building may be gone by the time they are destroyed.
    std::vector<Ref<Node>> _orbs;
};

}  // namespace game
