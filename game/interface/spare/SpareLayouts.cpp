/*
 * Two layout groups that compute their children's places from preferred sizes. The vertical one
 * places each child at once, working down from the upper edge. The circular one fixes only the
 * size at once and leaves the movement to tweens.
 */
#include "game/interface/spare/SpareLayouts.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(AnimatedVerticalLayout)
COMPONENT(CircularLayout)

void AnimatedVerticalLayout::Arrange() {
    const Rect area = InnerArea();
    float bottom = area.Max.y;
    for (Node* child : GetNode()->Children()) {
        RectFrame& element = RectFrame::Of(child);
        // The gap also comes before the first child: from an upper edge of 300, with a gap of 10
        // and a height of 50, it spans 290 to 240, and the next begins at 230.
        const float width = element.PreferredWidth(), top = bottom - _spaceBetweenElements;
        bottom = top - element.PreferredHeight(width);
        element.Place({{area.Min.x, bottom}, {area.Min.x + width, top}});
    }
}

void CircularLayout::Arrange() {
    constexpr float GlideSeconds = 0.1f;
    const std::vector<Node*>& children = GetNode()->Children();
    // Children stand on both ends of the arc, so five of them over 180 degrees are 45 apart. The
    // lower bound of 1 avoids a division by zero for a single child.
    const float step = (MaxAngle - MinAngle) / std::max(static_cast<float>(children.size()) - 1, 1.0f);
    float angle = StartAngle;
    // Glides from an earlier arrangement would otherwise pull the same children elsewhere.
    StopTweens(this);
    for (Node* child : children) {
        // Where it is, in the size that it prefers.
        RectFrame& element = RectFrame::Of(child);
        const Vec2 size(element.PreferredWidth(), element.PreferredHeight(element.PreferredWidth()));
        const Vec2 corner = Vec2(child->LocalPosition()) - size * element.Pivot();
        element.Place({corner, corner + size});

        const Vec3 direction(std::cos(glm::radians(angle)), std::sin(glm::radians(angle)), 0);
        TweenLocalPosition(this, child, direction * Distance, GlideSeconds);
        angle += step;
    }
}

}  // namespace game
