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

    IHeroTarget* RunningUpgrade() override;
    /// Begins the upgrade, whose price has been taken by then. A request that still waits is dropped.
    void StartUpgrade();
    /// Hands out the reward of a request that is done, without moving the camera. The lesson on upgrades needs that.
    void TrySilentCollectTaskReward();

    // Nothing calls this at present.

    HeroUpgradeTarget& UpgradeTarget() const { return *_upgradeTarget; }

private:
    float DisappearDelay() const override { return 0.2f; }
    bool HasScaffolding() const override { return true; }
    void FinishConstruction() override;

    void OpenUpgradeMenu();

    Own<HeroUpgradeTarget> _upgradeTarget;
    Subscription _shading;
};

}  // namespace game
