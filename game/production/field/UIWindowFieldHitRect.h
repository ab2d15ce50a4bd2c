#pragma once

#include "game/core/EventPayloads.h"
#include "game/production/units/UIWindowProductionHitRect.h"

namespace game {

/// Turns touches into taps on cells. A ripe one counts as soon as the finger is on it, so a sweep harvests a row.
class UIWindowFieldHitRect : public UIWindowProductionHitRect {
public:
    /// None where there is none that may be touched now.
    static FarmFieldCellView* GetCellView(Vec2 pixel);

    void OnPointerDown(const PointerEvent& event) override;

private:
    void OnDrag(const PointerEvent& event) override;
    bool TryInteractWithUnit(const PointerEvent& event) override;
    void TryCollect(FarmFieldCellView* cell);

    Ref<FarmFieldCellView> _pressedCell;
    /// The ripe cell that this finger has tried last. If that is still ripe, the storage is full and the sweep over.
    Ref<FarmFieldCellView> _triedCell;

    BOOST_DESCRIBE_CLASS(UIWindowFieldHitRect, (UIWindowProductionHitRect), (), (), ())
};

}  // namespace game
