#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class ClipPlayer;
}

namespace game {

/// Moves the clips below its node only so many times a second, which is enough for a crowd of small things. They keep
/// their pace all the same.
class SpineManualUpdate : public Component {
private:
    void Started() override;
    void Update(float deltaTime) override;

    /// The seconds between two pictures. With 0 the clips stand still.
    float _timeBetweenFrames = 1 / 24.0f;

    std::vector<Ref<ClipPlayer>> _clips;
    float _accumulator = 0;

    BOOST_DESCRIBE_CLASS(SpineManualUpdate, (Component), (), (), (_timeBetweenFrames))
};

}  // namespace game
