#pragma once

#include "engine/scene/Node.h"
#include "game/Game.h"

namespace game {

/// Turns a figure, which looks along its +z, to where it is going.
class Direction : public Component {
public:
    /// It turns there, and stays so until it moves.
    void LookAt(Vec3 point);
    void FaceCamera();
    /// Whether it follows its own movement.
    void SetUpdateDirection(bool isUpdate) { _updateDirection = isUpdate; }
    /// It has been put somewhere else, which is no reason to turn.
    void HandleWarp() { _lastPoint = GetNode()->Position(); }

private:
    void Enabled() override;
    void LateUpdate(float deltaTime) override;

    bool _updateDirection = true;
    Vec3 _lastPoint{0};
    Quat _wanted;

    BOOST_DESCRIBE_CLASS(Direction, (Component), (), (), (_updateDirection))
};

}  // namespace game
