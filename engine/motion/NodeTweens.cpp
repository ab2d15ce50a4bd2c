/*
 * Builds the tweens of a node's position, scale and rotation on top of `TweenTo`, `Tween` and
 * `TweenCourse`. Whole properties and single coordinates go to a given value through a getter and
 * a setter. Punches and shakes instead lay offsets over the start that their plan reads, and take
 * these offsets from a table of fading peaks made when the tween is created. Each tween gets the
 * node as its target, which also lets `StopTweens` and `FinishTweens` find it by the node.
 */
#include "engine/motion/NodeTweens.h"

#include <algorithm>
#include <vector>

#include "engine/core/Random.h"
#include "engine/scene/Node.h"

// The tweens hold plain pointers to their nodes: none touches its value once its target is gone.
namespace engine {
namespace {

// A getter and setter pair as member pointers, so that one template serves every property of the
// same type.
template <class T>
struct TweenedProperty {
    T (Node::*Get)() const;
    void (Node::*Set)(T);
};

constexpr TweenedProperty<Vec3> WorldPosition{&Node::Position, &Node::SetPosition};
constexpr TweenedProperty<Vec3> LocalPosition{&Node::LocalPosition, &Node::SetLocalPosition};
constexpr TweenedProperty<Vec3> LocalScale{&Node::LocalScale, &Node::SetLocalScale};
constexpr TweenedProperty<Quat> LocalRotation{&Node::LocalRotation, &Node::SetLocalRotation};

/// An offset for each share of the time.
using Offsets = std::function<Vec3(float share)>;

template <class T>
RunningTween TweenWhole(const Object* owner, Node* node, TweenedProperty<T> property, T to, float seconds) {
    return TweenTo(owner, std::bind_front(property.Get, node), to, seconds, std::bind_front(property.Set, node))
        .Target(node);
}

RunningTween TweenCoordinate(const Object* owner, Node* node, TweenedProperty<Vec3> property, Coordinate coordinate,
                             float to, float seconds) {
    const int axis = static_cast<int>(coordinate);
    const auto get = [=] { return (node->*property.Get)()[axis]; };
    const auto set = [=](float value) {
        // Read anew for each change, so that whatever moves the other two coordinates meanwhile is
        // kept.
        Vec3 whole = (node->*property.Get)();
        whole[axis] = value;
        (node->*property.Set)(whole);
    };
    return TweenTo(owner, get, to, seconds, set).Target(node);
}

RunningTween OffsetScale(const Object* owner, Node* node, Offsets offsets, float seconds) {
    // The plan runs when the motion first shows itself, after any delay, so `start` is the scale
    // of that moment and not of this call.
    const auto plan = [=] {
        return Course{0, [=, start = node->LocalScale()](float share) { node->SetLocalScale(start + offsets(share)); }};
    };
    return TweenCourse(owner, seconds, plan).Target(node);
}

RunningTween OffsetRotation(const Object* owner, Node* node, Offsets degrees, float seconds) {
    const auto plan = [=] {
        return Course{glm::length(degrees(1)), [=, start = node->LocalRotation()](float share) {
                          // Multiplied on the right, so the offset turns about the node's own axes
                          // as they stand at the start.
                          node->SetLocalRotation(start * FromEuler(degrees(share)));
                      }};
    };
    return TweenCourse(owner, seconds, plan).Target(node);
}

/// Offsets that go from rest through evenly spaced, fading peaks back to rest.
Offsets Swings(int count, const std::function<Vec3(bool isBackswing)>& reach) {
    count = std::max(count, 1);
    // A zero at either end is the rest position. With a count of 2 and a reach of r the peaks are
    // 0, r, -r/2, 0.
    std::vector<Vec3> peaks(count + 2, Vec3(0));
    for (int swing = 0; swing < count; ++swing)
        peaks[swing + 1] = reach(swing % 2 == 1) * (1 - static_cast<float>(swing) / count);
    return [peaks = std::move(peaks), count](float share) {
        // There is one leg more than there are swings. With 2 swings, a share of 0.5 gives place
        // 1.5: half way from r to -r/2, which is r/4. The clamp keeps an easing that overshoots
        // inside the table.
        const float place = std::clamp(share, 0.0f, 1.0f) * (count + 1);
        // At a share of 1 the place is `count + 1`. The limit keeps `peak + 1` on the last entry,
        // and the leg ends there at exactly 0.
        const int peak = std::min(static_cast<int>(place), count);
        return Blend(peaks[peak], peaks[peak + 1], Eased(peak == 0 ? Ease::OutSine : Ease::InOutSine, place - peak));
    };
}

Offsets RandomSwings(Vec3 strength, int count, float randomness) {
    // `Swings` calls this only while it fills its table, so capturing by reference is enough. The
    // random reaches are drawn once, and a looping shake repeats them.
    return Swings(count, [&](bool isBackswing) {
        Vec3 reach = isBackswing ? -strength : strength;
        for (int axis = 0; axis < 3; ++axis)
            reach[axis] *= std::cos(glm::radians(Random::Shared().Range(0.0f, randomness)));
        return reach;
    });
}

}  // namespace

RunningTween TweenPosition(const Object* owner, Node* node, Vec3 to, float seconds) {
    return TweenWhole(owner, node, WorldPosition, to, seconds);
}

RunningTween TweenLocalPosition(const Object* owner, Node* node, Vec3 to, float seconds) {
    return TweenWhole(owner, node, LocalPosition, to, seconds);
}

RunningTween TweenPosition(const Object* owner, Node* node, Coordinate coordinate, float to, float seconds) {
    return TweenCoordinate(owner, node, WorldPosition, coordinate, to, seconds);
}

RunningTween TweenLocalPosition(const Object* owner, Node* node, Coordinate coordinate, float to, float seconds) {
    return TweenCoordinate(owner, node, LocalPosition, coordinate, to, seconds);
}

RunningTween TweenScale(const Object* owner, Node* node, Vec3 to, float seconds) {
    return TweenWhole(owner, node, LocalScale, to, seconds);
}

RunningTween TweenScale(const Object* owner, Node* node, float to, float seconds) {
    return TweenScale(owner, node, Vec3(to), seconds);
}

RunningTween TweenLocalRotation(const Object* owner, Node* node, Quat to, float seconds) {
    return TweenWhole(owner, node, LocalRotation, to, seconds);
}

RunningTween TweenLocalMoveBy(const Object* owner, Node* node, Vec3 offset, float seconds) {
    // Adds only what is new since the last call, so other movement of the node survives. If the
    // sum goes from 4 to 7, the node moves by 3; when a loop starts over at 0, the whole sum is
    // taken back.
    const auto add = [=, added = Vec3(0)](Vec3 sum) mutable {
        node->SetLocalPosition(node->LocalPosition() + (sum - std::exchange(added, sum)));
    };
    return Tween(owner, Vec3(0), offset, seconds, add).Target(node);
}

RunningTween PunchScale(const Object* owner, Node* node, Vec3 punch, float seconds, int vibrations, float elasticity) {
    // An elasticity of 0 brings each backswing just to the start scale, and values above 1 count
    // as 1.
    const auto reach = [&](bool isBackswing) { return isBackswing ? punch * -std::min(elasticity, 1.0f) : punch; };
    // The legs have easings of their own. The default `OutQuad` of a `ValueMotion` would crowd the
    // swings into the beginning.
    return OffsetScale(owner, node, Swings(vibrations, reach), seconds).With(Ease::Linear);
}

RunningTween ShakeScale(const Object* owner, Node* node, Vec3 strength, float seconds, int vibrations,
                        float randomness) {
    return OffsetScale(owner, node, RandomSwings(strength, vibrations, randomness), seconds).With(Ease::Linear);
}

RunningTween ShakeRotation(const Object* owner, Node* node, Vec3 degrees, float seconds, int vibrations,
                           float randomness) {
    return OffsetRotation(owner, node, RandomSwings(degrees, vibrations, randomness), seconds).With(Ease::Linear);
}

}  // namespace engine
