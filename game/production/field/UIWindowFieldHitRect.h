#pragma once

#include "game/core/EventPayloads.h"
#include "game/production/units/UIWindowProductionHitRect.h"

namespace game {

/// Turns touches on the farm into taps on cells. A ripe cell counts as tapped as soon as the finger is on it, so that a
/// sweep harvests a row.
class UIWindowFieldHitRect : public UIWindowProductionHitRect {
public:
    /// The cell under a pixel that may be touched now. Null for none.
    static FarmFieldCellView* GetCellView(Vec2 pixel);

    void OnPointerDown(const PointerEvent& event) override;

private:
    void OnDrag(const PointerEvent& event) override;
    bool TryInteractWithUnit(const PointerEvent& event) override;
    void TryCollect(FarmFieldCellView* cell);

    Ref<FarmFieldCellView> _pressedCell;
    /// The ripe cell that this finger has tried last. If the cell is still ripe, the storage is full and the sweep is
    /// over.
    Ref<FarmFieldCellView> _triedCell;

    BOOST_DESCRIBE_CLASS(UIWindowFieldHitRect, (UIWindowProductionHitRect), (), (), ())
};

}  // namespace game
