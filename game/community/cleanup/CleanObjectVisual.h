#pragma once

#include "engine/input/Pointer.h"
#include "game/people/heroes/IHeroTarget.h"
#include "game/player/state/LeaderboardState.h"

namespace cfg {
struct EventCleanObject;
}

namespace game {

class CleanObjectsController;
class UIOrbCleanEventTimer;

/// A neglected thing of the clean-up week, at which a hero can work. `CleanObjectsController` decides what happens to
/// it.
///
/// Below `_skins`, the template has a node for each kind of thing. The node has the kind's id as its name, and below it
/// the looks "Sad" and "Saved".
class CleanObjectVisual : public Component, public IHeroTarget, public ClickHandler {
public:
    static constexpr std::string_view TemplatePath = "CleanEvent/Prefabs/clean_object";

    Ref<CleanObjectState> State;

    void Init(CleanObjectsController& event, CleanObjectState& state, std::vector<ItemPileState> reward,
              const cfg::EventCleanObject& config);
    const cfg::CleanEventObjectType& Kind() const;
    bool HasLooks(const std::string& kind) const;

    /// Lets the orb show the time of the work that has begun.
    void SetTimer();
    /// Lets the hero go, and shows that the reward waits.
    void CompleteCleaning();
    void ShowRewardFly() const;
    /// Destroys the thing, and lets its hero go.
    void Remove();

    std::optional<HeroTaskState> StartTask(FarmCharacter& character) override;
    void HeroAssigned(FarmCharacter& character) override;
    void Done(FarmCharacter& /*character*/) override {}
    std::string Label() const override;
    std::string Description() const override;
    Node* OrbAnchor() const override { return _orbAnchor; }
    Node* OffsetTransform() const override { return _offsetTransform; }
    const std::vector<Ref<Node>>& CharacterAnchor() const override { return _workerPoints; }
    std::vector<ItemPileState> Reward() const override { return _reward; }
    std::vector<ItemPileState> Cost() const override;
    float TimeToClear() const override;
    int Id() const override { return State->Id; }
    JobType GetJobType() const override { return JobType::CleanEvent; }

private:
    void Destroyed() override;
    void OnPointerClick(const PointerEvent& event) override;
    void Click();
    void SpeedUp();
    void Collect();
    void ShowStatus();
    void ReleaseHero();

    Ref<Node> _skins, _offsetTransform, _orbAnchor;
    std::vector<Ref<Node>> _workerPoints;

    const cfg::EventCleanObject* _cfg = nullptr;
    std::vector<ItemPileState> _reward;
    Ref<CleanObjectsController> _event;
    Ref<FarmCharacter> _character;
    Ref<UIOrbCleanEventTimer> _timerOrb;

    BOOST_DESCRIBE_CLASS(CleanObjectVisual, (Component), (), (), (_skins, _offsetTransform, _orbAnchor, _workerPoints))
};

}  // namespace game
