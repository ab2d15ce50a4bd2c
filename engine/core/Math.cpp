/*
 * Builds, reads back and compares rotations, and works out the shares by which values move from
 * frame to frame.
 */
#include "engine/core/Math.h"

#include <algorithm>
#include <cmath>

namespace engine {

Quat FromEuler(Vec3 degrees) {
    const Vec3 angles = glm::radians(degrees);
    return glm::angleAxis(angles.y, Axis::Up) * glm::angleAxis(angles.x, Axis::Right) *
           glm::angleAxis(angles.z, Axis::Forward);
}

Vec3 ToEuler(Quat rotation) {
    const glm::mat3 axes = glm::mat3_cast(rotation);
    // With pitch p and yaw y, forward is (cos p sin y, -sin p, cos p cos y), so `level` is cos p
    // and pitch stays within -90 to 90.
    const Vec3 right = axes[0], up = axes[1], forward = axes[2];
    const float level = std::hypot(forward.x, forward.z);
    const float pitch = std::atan2(-forward.y, level);
    // Looking straight up or down, yaw and roll turn about the same axis: all of it counts as yaw.
    if (level < 1e-4f)
        return glm::degrees(Vec3(pitch, std::atan2(-right.z, right.x), 0));
    // right.y and up.y are the sine and cosine of the roll, both scaled by cos p, which cancels
    // out.
    return glm::degrees(Vec3(pitch, std::atan2(forward.x, forward.z), std::atan2(right.y, up.y)));
}

Quat LookRotation(Vec3 forward, Vec3 up) {
    if (glm::length(forward) < 1e-6f)
        return {};
    forward = glm::normalize(forward);
    // An up along forward gives no right axis. Looking straight up, -z replaces it, and right
    // remains x.
    if (glm::length(glm::cross(up, forward)) < 1e-6f)
        up = std::abs(forward.y) > 0.9f ? Axis::Forward * -forward.y : Axis::Up;
    const Vec3 right = glm::normalize(glm::cross(up, forward));
    return glm::quat_cast(glm::mat3(right, glm::cross(forward, right), forward));
}

float DegreesBetween(Quat from, Quat to) {
    // A quaternion and its negative are one rotation, hence `abs`. Rounding can lift the product
    // above 1, where acos gives NaN.
    return glm::degrees(2 * std::acos(std::min(std::abs(glm::dot(from, to)), 1.0f)));
}

Quat TurnToward(Quat from, Quat to, float maxDegrees) {
    const float degrees = DegreesBetween(from, to);
    return degrees <= maxDegrees || degrees == 0 ? to : glm::normalize(glm::slerp(from, to, maxDegrees / degrees));
}

float InverseLerp(float from, float to, float value) {
    return from == to ? 0 : std::clamp((value - from) / (to - from), 0.0f, 1.0f);
}

float SharePerFrame(float share, float deltaTime) {
    // The remaining gap multiplies: 0.1 over a 30th of a second closes 1 - 0.9 * 0.9 = 0.19.
    return 1 - std::pow(1 - share, deltaTime * 60);
}

}  // namespace engine
