#pragma once

#include "game/farm/views/SceneObjectView.h"

namespace game {

class UIOrbOrderBoard;
class UIOrbOrderBoardCompleted;

/// The order board on the farm, which is the letter box too. Its orb calls when there is mail, or an order can be
/// filled; each delivered order leaves it as a parcel.
class OrderBoardView : public SceneObjectView {
public:
    Ref<UIOrbOrderBoard> Orb;

    void Initialize(SceneObjectBase& sceneObject, bool initialCreation) override;
    void EnterUi() override;
    void UpdateOrb();

private:
    void Destroyed() override;
    void UpdateOrders();
    void CreateOrbs();
    void SendParcel() const;

    Ref<UIOrbOrderBoardCompleted> _completedOrb;
};

}  // namespace game
