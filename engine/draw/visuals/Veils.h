#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

namespace engine {

/// Blurs and dims what was drawn before it. Of each kind, the one that began to run last counts.
class Veil : public Component {
public:
    /// How strongly the veil shows: from 0, not at all, to 1.
    float Mix = 0;
    /// The colour that lies over the blurred picture.
    Color Dimming{0, 0, 0, 0};

    BOOST_DESCRIBE_CLASS(Veil, (Component), (Mix, Dimming), (), ())
};

/// The veil between the scene and the interface, before which windows stand.
class Backdrop : public Veil {
public:
    static const Backdrop* Current();

    /// Keeps the next frame's blurred picture, which costs much to make. Once `Mix` is 1, the scene behind isn't drawn
    /// either, and its cameras may be switched off. Freezing again takes a new picture.
    void Freeze();
    void Thaw() { _freezeNumber = 0; }
    bool IsFrozen() const { return _freezeNumber != 0; }
    /// A number that differs for each freeze; 0 when not frozen.
    int FreezeNumber() const { return _freezeNumber; }

private:
    void Enabled() override;
    void Disabled() override;

    int _freezeNumber = 0;

    BOOST_DESCRIBE_CLASS(Backdrop, (Veil), (Freeze, Thaw), (), ())
};

/// A veil that leaves one rectangle clear, to point at it. It covers the scene and all canvases but those of the
/// overlay layer.
class Spotlight : public Veil {
public:
    Spotlight() { Dimming = {0, 0, 0, 0.5f}; }

    static const Spotlight* Current();

    /// The clear rectangle: left, bottom, right and top, as shares of the screen.
    Vec4 Hole{0};
    /// How far around the hole the veil takes to close, as a share of the screen's height.
    float Softness = 0.06f;

private:
    void Enabled() override;
    void Disabled() override;

    BOOST_DESCRIBE_CLASS(Spotlight, (Veil), (Hole, Softness), (), ())
};

}  // namespace engine
