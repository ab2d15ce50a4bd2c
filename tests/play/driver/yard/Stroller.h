#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Sprite;
}

namespace game {

/// Now and then hops a few steps to another spot near the place where it began. Its figure's picture looks left.
class Stroller : public Component {
    void Created() override;
    void Enabled() override;

    Routine Stroll();
    Routine HopTo(Vec3 spot);

    Ref<Sprite> _figure;
    /// How far it goes along either axis.
    float _range = 0.7f;
    float _speed = 0.4f;
    Vec3 _home;

    BOOST_DESCRIBE_CLASS(Stroller, (Component), (), (), (_figure, _range, _speed))
};

}  // namespace game
