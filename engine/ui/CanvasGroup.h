#pragma once

#include "engine/scene/Node.h"

namespace engine {

/// Fades, greys or locks its node and everything below: `<Add.CanvasGroup opacity="0.5" blocks-pointer="false"/>`.
class CanvasGroup : public Component {
public:
    /// How opaque all below is, from 0 to 1. What is faded out is still hit by the pointer.
    float Opacity = 1;
    bool IgnoresParentOpacity = false;
    /// How grey all below is, from 0 for full colour to 1.
    float Greyscale = 0;
    /// False makes `MayClick` refuse everything below, which still hides what is behind it from the pointer.
    bool TakesClicks = true;
    /// False lets the pointer through, as if nothing were there.
    bool BlocksPointer = true;

    /// Whether all groups at and above a node take clicks.
    static bool LetsClick(const Node& node);
    /// Whether some group at or below a node shows however faded the node is.
    static bool AnyStaysOpaqueWithin(const Node& node);

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;

    BOOST_DESCRIBE_CLASS(CanvasGroup, (Component),
                         (Opacity, IgnoresParentOpacity, Greyscale, TakesClicks, BlocksPointer), (), ())
};

}  // namespace engine
