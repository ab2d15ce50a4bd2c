// Not used by the game yet.

#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

/// Shrinks its element while the parent is too narrow for it.
class ParentFitScaler : public Component {
public:
    /// The ratio of the parent's width to its height down to which the element keeps its full size.
    float TargetRatio = 1;
    /// Whether the element also moves as it shrinks.
    bool ChangePosition = false;
    /// The element's place at full size.
    Vec2 TargetAnchoredPosition{0};

    /// Fits the element again. It happens by itself when the parent's size changes.
    void Refresh();

private:
    void Update(float deltaTime) override;
    Vec2 ParentSize() const;

    Vec2 _cachedParentSize{0};

    BOOST_DESCRIBE_CLASS(ParentFitScaler, (Component), (TargetRatio, ChangePosition, TargetAnchoredPosition), (), ())
};

}  // namespace game
