#pragma once

#include "game/production/recipes/FarmDragAndDropableBase.h"

namespace game {

/// An item in a list that scrolls. The finger's first movement decides: across the list it carries the item, along it
/// the list takes the drag, if it can still scroll that way.
class FarmScrollingDrag : public FarmDragAndDropableBase {
public:
    /// In degrees from the horizontal: the steepest drag that carries an item out of a vertical list, and the flattest
    /// that carries one out of a horizontal list.
    static constexpr float StartDragAngleVertical = 65, StartDragAngleHorizontal = 25;

    /// The angle of a drag in degrees, from 0 for sideways to 90 for straight up or down.
    static float GetDragAngle(Vec2 direction);

protected:
    bool WantsDrag(const PointerEvent& event) const override;

    BOOST_DESCRIBE_CLASS(FarmScrollingDrag, (FarmDragAndDropableBase), (), (), ())
};

}  // namespace game
