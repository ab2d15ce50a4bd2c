#pragma once

#include "game/core/EventPayloads.h"
#include "game/production/units/UIWindowProductionHitRect.h"

namespace game {

enum class AnimalStatus;

/// Turns taps on the farm into taps on animals while a pasture's window is open.
class UIWindowPastureHitRect : public UIWindowProductionHitRect {
public:
    /// The animal with this status under a pixel; with `useOrbs`, also one whose product lies under it. Null for none.
    static FarmAnimalView* GetAnimal(Vec2 pixel, bool useOrbs, AnimalStatus filterBy);

private:
    bool TryInteractWithUnit(const PointerEvent& event) override;

    BOOST_DESCRIBE_CLASS(UIWindowPastureHitRect, (UIWindowProductionHitRect), (), (), ())
};

}  // namespace game
