#pragma once

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

/// Lets the ripples of the water on its node drift, so that it flows.
class UVScrollBehaviour : public Component {
public:
    /// Tiles a second, along x and z.
    Vec2 uvAnimationRate{1, 0};

private:
    void LateUpdate(float deltaTime) override;

    BOOST_DESCRIBE_CLASS(UVScrollBehaviour, (Component), (uvAnimationRate), (), ())
};

}  // namespace game
