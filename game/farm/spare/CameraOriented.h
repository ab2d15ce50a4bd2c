// Spare: no template of the game uses this.
#pragma once

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

/// Turns a flat figure towards the farm camera. Low on the screen it leans back and is stretched, and at the sides it
/// leans over, against what the perspective does to it. Its sprites have `facing="node"`.
class CameraOriented : public Component {
public:
    /// Shows it from behind, which mirrors it: for a figure that walks the other way.
    bool MirrorView = false;

    /// The line through (x1, y1) and (x2, y2), at x.
    static float ReMap(float x, float x1, float x2, float y1, float y2) {
        return y1 + (x - x1) * (y2 - y1) / (x2 - x1);
    }

private:
    void Started() override;
    void Update(float deltaTime) override;

    float _originalScaleY = 1;
    Ref<Node> _lookTarget;

    BOOST_DESCRIBE_CLASS(CameraOriented, (Component), (MirrorView), (), ())
};

}  // namespace game
