// Not used by the game yet.

#pragma once

#include "engine/ui/layout/Layout.h"
#include "game/Game.h"

namespace game {

/// Stacks all its children from its top left, each a gap below the one before, and follows their heights as they
/// change.
class AnimatedVerticalLayout : public LayoutGroup {
public:
    void ElementsCountChanged() { InvalidateLayout(); }

private:
    void Arrange() override;

    float _spaceBetweenElements = 0;

    BOOST_DESCRIBE_CLASS(AnimatedVerticalLayout, (LayoutGroup), (), (), (_spaceBetweenElements))
};

/// Lets its children glide onto an arc around its pivot. Angles are counter-clockwise from the right.
class CircularLayout : public LayoutGroup {
public:
    float Distance = 0;
    /// The arc is as long as the way from `MinAngle` to `MaxAngle`, and begins at `StartAngle`.
    float MinAngle = 0, MaxAngle = 0;
    float StartAngle = 0;

private:
    void Arrange() override;

    BOOST_DESCRIBE_CLASS(CircularLayout, (LayoutGroup), (Distance, MinAngle, MaxAngle, StartAngle), (), ())
};

}  // namespace game
