#pragma once

#include "game/farm/construction/EvolvableView.h"
#include "game/people/jobs/TaskBuilding.h"

namespace game {

class FarmHouse;
class HeroUpgradeTarget;

/// A house. Empty, it is dull and leads to those who could live in it; lived in, it has requests for the heroes, and
/// one of them can extend it.
class HouseView : public EvolvableView, public TaskBuilding {
public:
    using EvolvableView::OffsetTransform;

    HouseView();
    ~HouseView() override;

    void Initialize(SceneObjectBase& sceneObject, bool initialCreation) override;
    void Remove() override;
    FarmHouse& House() const;

    void HandleClick() override;
    void Click() override;
    void EnterUi() override;
    void ExitUi() override;

    HeroUpgradeTarget& UpgradeTarget() const { return *_upgradeTarget; }
    IHeroTarget* RunningUpgrade() override;
    /// The caller has taken the price.
    void StartUpgrade();
    /// For the lesson on upgrades: a request that is done pays at once, and the camera stays where it is.
    void TrySilentCollectTaskReward();

private:
    float DisappearDelay() const override { return 0.2f; }
    bool HasScaffolding() const override { return true; }
    void FinishConstruction() override;

    void OpenUpgradeMenu();

    Own<HeroUpgradeTarget> _upgradeTarget;
    Subscription _shading;
};

/// The same house as the place of a hero who extends it.
class HeroUpgradeTarget : public Object, public IHeroTarget {
public:
    explicit HeroUpgradeTarget(HouseView& house) : _house(house) {}

    std::optional<HeroTaskState> StartTask(FarmCharacter& character) override;
    void HeroAssigned(FarmCharacter& character) override;
    void Done(FarmCharacter& character) override;

    std::string Label() const override { return _house.Label(); }
    std::string Description() const override;
    Node* OrbAnchor() const override { return _house.OrbAnchor(); }
    Node* OffsetTransform() const override { return _house.OffsetTransform(); }
    const std::vector<Ref<Node>>& CharacterAnchor() const override { return _house.CharacterAnchor(); }
    std::vector<ItemPileState> Reward() const override { return {}; }
    std::vector<ItemPileState> Cost() const override;
    float TimeToClear() const override;
    int Id() const override { return _house.Id(); }
    JobType GetJobType() const override { return JobType::BuildingUpgrade; }

private:
    HouseView& _house;
};

}  // namespace game
