/*
 * Measures distances between nodes and points, and moves a node by its speed times the frame's
 * duration.
 */
#include "game/core/spare/Geometry.h"

#include "engine/scene/Node.h"
#include "engine/time/Clock.h"

namespace game {

void DestroyAllchild(Node& parent) {
    parent.DestroyChildren();
}

float DistanceTo(const Node& from, const Node& to) {
    return DistanceTo(from, to.Position());
}

float DistanceTo(const Node& from, Vec3 point) {
    return glm::distance(from.Position(), point);
}

float DistanceIgnoreYTo(const Node& from, Vec3 point) {
    // The point takes on the node's own height, so the difference in y is zero.
    return DistanceTo(from, WithY(point, from.Position().y));
}

void StepTo(Node& moved, Vec3 point, float speed) {
    moved.SetPosition(MoveToward(moved.Position(), point, speed * Clock::DeltaTime()));
}

}  // namespace game
