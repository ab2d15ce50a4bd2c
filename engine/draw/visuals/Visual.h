#pragma once

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/scene/Component.h"

namespace engine {

struct DrawList;

/// How colours are changed in drawing: greyed, multiplied, then brightened.
struct Finish {
    Color Tint;
    float Grey = 0;
    float Glow = 0;
};

/// Whatever cameras draw: a body, a sprite, the ground, particles. Its fields may be written at any time.
class Visual : public Component {
public:
    /// The colour with which all of the visual's own are multiplied.
    Color Tint;
    float Opacity = 1;
    /// How grey the visual is: from 0, its own colours, to 1.
    float Greyscale = 0;
    /// Whether the visual pulses brightly, as a thing that is picked up or pointed at.
    bool Blink = false;
    /// Whether the visual is dull and dark, as a house in which nobody is at home.
    bool Shaded = false;
    /// Among visuals that can be seen through, one with a higher order is drawn later; within one order, the nearer is.
    int Order = 0;
    /// Whether the visual shows over all that are not in front, however near to the camera those are.
    bool InFront = false;
    /// Sets that for everything on and below a node.
    static void SetInFront(const Node& node, bool isInFront);

    /// Raised when the visual has come into the view of a running camera, and when it has left all views or stopped
    /// running.
    Event<> OnCameOnScreen, OnLeftScreen;
    /// Whether a running camera had the visual in its view in the last frame.
    bool IsOnScreen() const { return _isOnScreen; }
    /// Called once a frame, when everything has moved: tells each visual whether it is on the screen. Needs no display.
    static void FindWhatIsOnScreen();

    /// A box in the world around all that the visual draws.
    virtual Bounds WorldBounds() const = 0;
    /// What the visual's fields amount to in this frame.
    Finish CurrentFinish() const { return FinishWith(Tint); }
    /// Adds what the visual shows to a camera's list.
    virtual void Submit(DrawList& list) const = 0;

protected:
    void Enabled() override;
    void Disabled() override;

    Finish FinishWith(Color tint) const;
    /// A box of the node's space in the world, worked out anew only when box or place have changed.
    Bounds InWorld(const Bounds& local) const;

private:
    void SetOnScreen(bool isOnScreen);

    bool _isOnScreen = false;
    mutable Bounds _localBounds, _worldBounds;
    mutable uint32_t _boundsVersion = 0;

    BOOST_DESCRIBE_CLASS(Visual, (Component), (Tint, Opacity, Greyscale, Blink, Shaded, Order, InFront), (), ())
};

}  // namespace engine
