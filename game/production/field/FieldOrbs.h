#pragma once

#include "game/core/EventPayloads.h"
#include "game/production/units/UIOrbProductionUnit.h"

namespace engine {
class Animator;
class HitArea;
class Image;
}  // namespace engine

namespace game {

class UIMultiIcon;

/// The orb over a cell while a field's window is open. It shows the seed as that falls, the time left when the player
/// asks, and the product when that is ready.
class UIOrbFieldCell : public UIOrbProductionUnit {
public:
    void SetContent(FarmFieldCellView& view);
    /// Shows the cell as it is now.
    void Refresh();
    /// Lets the seed fall on the cell.
    void PlayScatter();

private:
    void HandleFrameTick(float deltaTime) override;
    void HandleSpeedUp() override;
    void UpdateDropIcon();

    Ref<FarmFieldCellView> _cellView;
    Ref<Animator> _dropAnim, _scatterAnim;
    Ref<UIMultiIcon> _dropIcon;
    Ref<Image> _seedIcon;

    BOOST_DESCRIBE_CLASS(UIOrbFieldCell, (UIOrbProductionUnit), (), (), (_dropAnim, _scatterAnim, _dropIcon, _seedIcon))
};

/// The plus sign over the cell that can be bought next.
class UIOrbFieldCellBuy : public UIWorldAttachableForMoving {
public:
    Ref<HitArea> BuyHitArea;

    BOOST_DESCRIBE_CLASS(UIOrbFieldCellBuy, (UIWorldAttachableForMoving), (BuyHitArea), (), ())
};

}  // namespace game
