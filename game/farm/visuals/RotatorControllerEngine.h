#pragma once

#include "engine/scene/Component.h"
#include "game/Game.h"
#include "game/core/RotationType.h"

namespace game {

/// Turns a building by mirroring its child "Geo", so that its front faces the camera either way. Shadows that were
/// painted for one side go into the optional children "ShadowBakerL" and "ShadowBakerR".
class RotatorControllerEngine : public Component {
public:
    RotationType CurrentRotation = RotationType::Left;

    /// Throws a ContentError where there is no "Geo".
    void SetRotation(RotationType newRotation);
    /// Does to any node what it does to "Geo".
    static void Turn(Node& node, RotationType rotation);

    BOOST_DESCRIBE_CLASS(RotatorControllerEngine, (Component), (CurrentRotation), (), ())
};

}  // namespace game
