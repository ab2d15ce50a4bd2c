#pragma once

#include <boost/describe/enum.hpp>

#include "engine/core/Math.h"

namespace engine {

// clang-format off
/// How a change spreads over its time: `In` starts gently, `Out` ends gently. A flash is one plain rise.
BOOST_DEFINE_ENUM_CLASS(Ease,
    Linear,
    InSine,    OutSine,    InOutSine,
    InQuad,    OutQuad,    InOutQuad,
    InCubic,   OutCubic,   InOutCubic,
    InQuart,   OutQuart,   InOutQuart,
    InQuint,   OutQuint,   InOutQuint,
    InExpo,    OutExpo,    InOutExpo,
    InCirc,    OutCirc,    InOutCirc,
    InElastic, OutElastic, InOutElastic,
    InBack,    OutBack,    InOutBack,
    InBounce,  OutBounce,  InOutBounce,
    Flash,
    InFlash,   OutFlash,   InOutFlash)
// clang-format on

/// The share of the way after a share of the time: exactly 0 up to 0 and exactly 1 from 1. Back and elastic overshoot.
float Eased(Ease ease, float time);

/// The value at a share of the way from one to the other: exactly `to` at 1, and beyond it after that.
template <class T>
requires std::same_as<T, float> || std::same_as<T, Vec2> || std::same_as<T, Vec3> || std::same_as<T, Vec4> T
Blend(T from, T to, float share) {
    return share == 1 ? to : from + (to - from) * share;
}
Color Blend(Color from, Color to, float share);
/// The rotation at a share of the way from one to the other, the short way round.
Quat Blend(Quat from, Quat to, float share);

}  // namespace engine
