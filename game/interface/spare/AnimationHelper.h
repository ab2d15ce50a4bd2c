// Not in use: whatever moves has its own clips and tweens.
#pragma once

#include "engine/motion/Tween.h"
#include "game/Game.h"

namespace engine {
class Node;
}

namespace game {

class FATMovieClip;

/// Small motions that come up in many places. The node that moves owns them. All but `OrbAppearAnimation` and `DOFade`
/// end its other tweens first.
namespace AnimationHelper {

/// Lets a finger press at one place, drag to another and let go, over and over.
void ShowFingerTo(Node* target, Vec3 from, Vec3 to);
/// Lets the target swell and shrink until the tween is stopped, which gives it its size back.
RunningTween ScalePulse(Node* target);
/// Moves the target to two heights above its parent, and back to its own.
RunningTween BounceTarget(Node* target, float verticalPlus, float plusTime, float verticalMinus, float minusTime,
                          float returnTime);
RunningTween BounceTargetDefault(Node* target);
/// Lets an orb that has just appeared wobble, after finishing its other tweens.
void OrbAppearAnimation(Node* target);

/// Fades a clip to an opacity, and keeps its tint.
RunningTween DOFade(FATMovieClip& clip, float value, float duration, float delay = 0);

}  // namespace AnimationHelper
}  // namespace game
