#pragma once

#include <vector>

#include "game/farm/views/SceneObjectView.h"

namespace game {

class TruckContainer;
class UIOrbTruckStatus;
class UIOrbTruckTimer;

/// The truck yard: a car for each truck that is not on the road, and the carter, who stands by while one is parked.
/// One orb calls when there is something to load or to pick up, another counts down to the next arrival.
class TruckVisual : public SceneObjectView {
public:
    /// Moves the carter: "Show" brings him out.
    Ref<Animator> VazezaziAnimator;

    void Initialize(SceneObjectBase& sceneObject, bool initialCreation) override;
    /// Opens the trucks' window, but not while the only truck to be seen is still driving in with its reward.
    void EnterUi() override;
    /// Shows a tooltip only while the trucks are locked.
    void ShowTooltip() override;

    bool HasVisuallyArrived() const;
    /// Where a lesson's hand points.
    Node* TutorialAnchor() const { return OffsetTransform()->Find("TutorialAnchor"); }

private:
    void Destroyed() override;
    void DressCarter();
    void CreateOrbs();
    void FollowTrucks();
    void UpdateTruck(int index, bool drives);
    void UpdateStatusOrb();

    std::vector<Ref<TruckContainer>> _trucks;
    Ref<UIOrbTruckStatus> _statusOrb;
    Ref<UIOrbTruckTimer> _timerOrb;
};

}  // namespace game
