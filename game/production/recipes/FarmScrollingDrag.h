#pragma once

#include "game/production/recipes/FarmDragAndDropableBase.h"

namespace game {

/// An item in a list that scrolls. The finger's first movement decides: across the list it carries the item, along it
/// the list takes the drag, if it can still scroll that way.
class FarmScrollingDrag : public FarmDragAndDropableBase {
public:
    /// Degrees from the horizontal: the steepest drag out of a vertical list, and the flattest out of a horizontal one.
    static constexpr float StartDragAngleVertical = 65, StartDragAngleHorizontal = 25;

    /// From 0, sideways, to 90.
    static float GetDragAngle(Vec2 direction);

protected:
    bool WantsDrag(const PointerEvent& event) const override;

    BOOST_DESCRIBE_CLASS(FarmScrollingDrag, (FarmDragAndDropableBase), (), (), ())
};

}  // namespace game
