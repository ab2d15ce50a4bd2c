#pragma once

#include <span>

#include "engine/core/Math.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Bitmap;
}

/// What lies about on locked land. It is scenery: not on the grid, and not in the save.
namespace game {

struct SceneExpansionData;

/// Marks a thing in the scene that goes when the plot on which it lies is bought.
class SceneExpansionTrashView : public Component {
    BOOST_DESCRIBE_CLASS(SceneExpansionTrashView, (Component), (), (), ())
};

/// Marks the node below which the things with a `SceneExpansionTrashView` stand.
class ExpansionTrashHolder : public Component {
    BOOST_DESCRIBE_CLASS(ExpansionTrashHolder, (Component), (), (), ())
};

/// Lets a plot grow over, by the `RandomDistributionScript` of its node: alike at each start, and not under the bodies
/// that are tagged "expansion_mask".
class ExpansionTrashController : public Component {
public:
    void Scatter(const SceneExpansionData& plot);

    /// White over `area`, and black where a pixel's point lies within one of the `marks` by more than `margin`.
    static Bitmap BakeMask(const Rect& area, std::span<const Rect> marks, float margin);

private:
    /// How far plants may reach into the ground of a mark. Below 0, they keep that distance from it.
    float margin = 0;
    /// How much of the plot stays bare along its border.
    float inset = 0;
    float copiesPerTile = 0.3f;

    BOOST_DESCRIBE_CLASS(ExpansionTrashController, (Component), (), (), (margin, inset, copiesPerTile))
};

}  // namespace game
