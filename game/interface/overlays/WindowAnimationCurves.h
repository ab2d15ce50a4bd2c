#pragma once

#include "engine/motion/Curve.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

/// How a window grows and shrinks. Where a curve has no keys, its size doesn't change.
class WindowAnimationCurves : public Component {
public:
    static constexpr float ShowSeconds = 0.35f;
    static constexpr float HideSeconds = 0.25f;

    /// The window's scale while it opens.
    Curve ShowCurve;
    /// The share of its size that it has lost while it closes.
    Curve HideCurve;

    BOOST_DESCRIBE_CLASS(WindowAnimationCurves, (Component), (ShowCurve, HideCurve), (), ())
};

}  // namespace game
