/*
 * Decides by the angle of the stroke whether a drag carries the item or is left to the list around
 * it.
 */
#include "game/production/recipes/FarmScrollingDrag.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/scroll/ScrollView.h"

namespace game {

COMPONENT(FarmScrollingDrag)

float FarmScrollingDrag::GetDragAngle(Vec2 direction) {
    return glm::degrees(std::atan2(std::abs(direction.y), std::abs(direction.x)));
}

bool FarmScrollingDrag::WantsDrag(const PointerEvent& event) const {
    if (!FarmDragAndDropableBase::WantsDrag(event))
        return false;
    const ScrollView* list = GetNode()->GetAbove<ScrollView>();
    const Vec2 stroke = event.Position - event.PressPosition;
    const float angle = GetDragAngle(stroke);
    // In a vertical list that can follow, a stroke of (30, 40) has about 53 degrees and carries
    // the item; (10, 40) has about 76 and scrolls.
    return !list || !list->CanFollow(stroke) ||
           (list->ScrollsY ? angle <= StartDragAngleVertical : angle >= StartDragAngleHorizontal);
}

}  // namespace game
