#pragma once

#include "engine/scene/Component.h"

namespace engine {

/// Clips everything below its node: that is drawn and hit only within the node's rectangle or, if it is turned, within
/// the upright rectangle around it.
class ClipArea : public Component {
    void Created() override;
    void Enabled() override;
    void Disabled() override;

    BOOST_DESCRIBE_CLASS(ClipArea, (Component), (), (), ())
};

}  // namespace engine
