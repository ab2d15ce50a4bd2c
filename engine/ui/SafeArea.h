#pragma once

#include "engine/scene/Component.h"

namespace engine {

/// Stretches its node over the part of the screen that no notch or rounded corner hides. The node's parent must cover
/// the screen.
class SafeArea : public Component {
    void Enabled() override { FollowScreen(); }
    void LateUpdate(float /*deltaTime*/) override { FollowScreen(); }
    void FollowScreen();

    BOOST_DESCRIBE_CLASS(SafeArea, (Component), (), (), ())
};

}  // namespace engine
