#pragma once

#include "engine/ui/scroll/ScrollBar.h"
#include "engine/ui/scroll/ScrollView.h"
#include "game/Game.h"

namespace game {

/// The scroll view of the game's windows.
class UIScrollRect : public ScrollView {
public:
    /// Turns a `Node::Position` into a place within the view.
    Vec2 PointRelativeToViewport(Vec2 point) const { return GetNode()->ToLocal(Vec3(point, 0)); }
    /// Scrolls just so far that the item is seen, with half of `offset` on each side. Returns false if the item is seen
    /// already, or null.
    bool Focus(Node* itemTransform, Vec2 offset = Vec2(0)) {
        return BringIntoView(itemTransform, glm::abs(offset) / 2.0f);
    }

    BOOST_DESCRIBE_CLASS(UIScrollRect, (ScrollView), (), (), ())
};

}  // namespace game
