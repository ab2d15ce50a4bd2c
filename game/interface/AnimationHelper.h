#pragma once

#include "engine/motion/Tween.h"
#include "game/Game.h"

namespace engine {
class Node;
}

namespace game {

class FATMovieClip;

/// Small motions that come up in many places. The node owns them, and all but the last two end its other tweens first.
namespace AnimationHelper {

/// A finger that presses at one place, drags to another and lets go, over and over.
void ShowFingerTo(Node* target, Vec3 from, Vec3 to);
/// Swells and shrinks until it is stopped, which gives it its size back.
RunningTween ScalePulse(Node* target);
/// To two local heights, and back to its own.
RunningTween BounceTarget(Node* target, float verticalPlus, float plusTime, float verticalMinus, float minusTime,
                          float returnTime);
RunningTween BounceTargetDefault(Node* target);
/// A wobble, after finishing what else it does.
void OrbAppearAnimation(Node* target);
/// To this opacity, keeping its tint.
RunningTween DOFade(FATMovieClip& clip, float value, float duration, float delay = 0);

}  // namespace AnimationHelper
}  // namespace game
