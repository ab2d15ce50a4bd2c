#pragma once

#include "game/farm/construction/IBuilderView.h"
#include "game/farm/views/SceneObjectView.h"

namespace game {

class ConstructionSpot;
class UIOrbBuildingConstruction;

/// A bought building while it goes up. A tap offers to skip the wait; when the time is over the site is wrapped up as a
/// gift, and a tap unwraps the building.
class ConstructionSpotView : public SceneObjectView, public IBuilderView {
public:
    void Initialize(SceneObjectBase& sceneObject, bool initialCreation) override;
    void OnPointerClick(const PointerEvent& event) override;
    void Remove() override;

    ConstructionSpot& Spot() const;
    Node* OrbTransform() const override;

    /// The player skips the rest of the building time for gems. The building unwraps itself a moment later.
    void ConfirmSpeedUp();
    /// Puts the finished building in the place of the site. Only the first call counts.
    void UnwrapBuilding(bool fromSpeedup);

private:
    void FollowTimer();
    void SetReady(bool fromSpeedup);
    void UpdateOrbVisibility();
    void PlayStartBuildingSound();

    Ref<UIOrbBuildingConstruction> _progressOrb;
    Ref<Animator> _gift;
    Subscription _following;
    bool _canPlaySound = true;
    bool _buildingCreated = false;
};

}  // namespace game
