#pragma once

// Nothing in the game uses this component at present.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game::slice {

/// Shows a plain model of a thing while it is far up the table, a fine one near the knife, and none beyond.
class GeometrySwitcher : public Component {
private:
    void Update(float deltaTime) override;

    Ref<Node> _farObject, _nearObject;
    /// The planes' places along the world's x.
    float _farPlane = 0, _nearPlane = 0;

    BOOST_DESCRIBE_CLASS(GeometrySwitcher, (Component), (), (), (_farObject, _nearObject, _farPlane, _nearPlane))
};

}  // namespace game::slice
