#pragma once

#include "engine/scene/Node.h"
#include "game/Game.h"

namespace game {

/// Turns a figure, which looks along its +z, to where it is going.
class Direction : public Component {
public:
    /// Turns the figure to a point. It stays so until it moves.
    void LookAt(Vec3 point);
    void FaceCamera();
    /// Call this when the figure has been put somewhere else: that is no reason to turn.
    void HandleWarp() { _lastPoint = GetNode()->Position(); }

    // Nothing calls this at present.

    /// Sets whether the figure turns as it moves.
    void SetUpdateDirection(bool isUpdate) { _updateDirection = isUpdate; }

private:
    void Enabled() override;
    void LateUpdate(float deltaTime) override;

    bool _updateDirection = true;
    Vec3 _lastPoint{0};
    Quat _wanted;

    BOOST_DESCRIBE_CLASS(Direction, (Component), (), (), (_updateDirection))
};

}  // namespace game
