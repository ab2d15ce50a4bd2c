#pragma once

#include "engine/scene/Component.h"

namespace engine {

/// What is below its node is drawn and hit only within the node's rectangle; if that is turned, within the upright
/// rectangle around it.
class ClipArea : public Component {
    void Created() override;
    void Enabled() override;
    void Disabled() override;

    BOOST_DESCRIBE_CLASS(ClipArea, (Component), (), (), ())
};

}  // namespace engine
