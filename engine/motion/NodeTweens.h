#pragma once

#include "engine/motion/Tween.h"

/// Tweens of a node's place. Each starts from what the node has when the tween starts, and has the node as its target.
namespace engine {

class Node;

enum class Coordinate { X, Y, Z };

RunningTween TweenPosition(const Object* owner, Node* node, Vec3 to, float seconds);
RunningTween TweenLocalPosition(const Object* owner, Node* node, Vec3 to, float seconds);
/// These leave the other two coordinates alone, so that each can have its own easing.
RunningTween TweenPosition(const Object* owner, Node* node, Coordinate coordinate, float to, float seconds);
RunningTween TweenLocalPosition(const Object* owner, Node* node, Coordinate coordinate, float to, float seconds);

RunningTween TweenScale(const Object* owner, Node* node, Vec3 to, float seconds);
RunningTween TweenScale(const Object* owner, Node* node, float to, float seconds);

RunningTween TweenLocalRotation(const Object* owner, Node* node, Quat to, float seconds);

/// Moves by an offset. Several of these on one node add up.
RunningTween TweenLocalMoveBy(const Object* owner, Node* node, Vec3 offset, float seconds);

// Punches and shakes fade out and end on the value that they started from: finish a running one before the next.

/// Swings the scale out by `punch` and to and fro, `vibrations` times in all. `elasticity` scales the swings to the
/// other side.
RunningTween PunchScale(const Object* owner, Node* node, Vec3 punch, float seconds, int vibrations = 10,
                        float elasticity = 1);
/// Shakes the scale `vibrations` times by up to `strength`: evenly with a `randomness` of 0, by any part of it with 90.
RunningTween ShakeScale(const Object* owner, Node* node, Vec3 strength, float seconds, int vibrations = 10,
                        float randomness = 90);
RunningTween ShakeRotation(const Object* owner, Node* node, Vec3 degrees, float seconds, int vibrations = 10,
                           float randomness = 90);

}  // namespace engine
