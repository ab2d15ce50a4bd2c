#pragma once

#include "game/farm/views/SceneObjectView.h"
#include "game/people/heroes/IHeroTarget.h"

namespace game {

class FarmBlocker;
class UIOrbBlockerTimer;
class UIOrbWorkerQueue;

/// A tree, a bush or a stone in the way. A tap sends a hero, who is seen working at it; when his time is over, another
/// tap collects what it leaves, and it is gone.
class BlockerView : public SceneObjectView, public IHeroTarget {
public:
    void Initialize(SceneObjectBase& sceneObject, bool initialCreation) override;
    void Remove() override;
    FarmBlocker& Blocker() const;
    /// The orb that counts the hero's time. Null until one has taken the job.
    UIOrbBlockerTimer* TimerOrb() const;
    /// Whether the heroes' menu is open for this blocker.
    bool IsSelected() const { return _isSelected; }

    void HandleClick() override;
    void EnterUi() override;
    void ExitUi() override;

    std::optional<HeroTaskState> StartTask(FarmCharacter& character) override;
    void HeroAssigned(FarmCharacter& character) override;
    void Done(FarmCharacter& character) override;
    void LoadTask(FarmCharacter& handler) override;
    void LoadTask(FarmCharacter& handler, const HeroTaskState& task) override;
    void SelectAsTarget(bool selected) override;

    std::string Label() const override;
    std::string Description() const override;
    Node* OrbAnchor() const override { return _orbAnchor; }
    Node* OffsetTransform() const override { return SceneObjectView::OffsetTransform(); }
    const std::vector<Ref<Node>>& CharacterAnchor() const override { return _workerPoints; }
    std::vector<ItemPileState> Reward() const override;
    std::vector<ItemPileState> Cost() const override;
    float TimeToClear() const override;
    int Id() const override;
    JobType GetJobType() const override { return JobType::Scavenging; }

private:
    void ShowTask(FarmCharacter& hero, const TimerState& timer, bool isQueued);
    void ShowCleared();
    void CreateOrb();
    void SpeedUp();
    void GiveReward(bool fromSpeedup);

    Ref<Node> _orbAnchor;
    std::vector<Ref<Node>> _workerPoints;
    Ref<UIOrbBlockerTimer> _timerOrb;
    Ref<UIOrbWorkerQueue> _queueOrb;
    Ref<FarmCharacter> _character;
    /// A copy of the job's timer, which the timer orb reads.
    TimerState _shownTimer;
    /// Whether the job still waits in its hero's queue.
    bool _subTask = false;
    bool _isSelected = false;
};

}  // namespace game
