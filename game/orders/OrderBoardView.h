#pragma once

#include "game/farm/views/SceneObjectView.h"

namespace game {

class UIOrbOrderBoard;
class UIOrbOrderBoardCompleted;

/// The order board, which is the letter box too. Its orb calls when there is mail, or an order can be filled.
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

    Ref<UIOrbOrderBoardCompleted> _completedOrb;
};

}  // namespace game
