#pragma once

#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

/// The world is left-handed: x right, y up, z forward. Angles are degrees. Screen points are pixels from the bottom
/// left.
namespace engine {

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Quat = glm::quat;
using Mat4 = glm::mat4;

namespace Axis {
inline const Vec3 Right{1, 0, 0};
inline const Vec3 Up{0, 1, 0};
inline const Vec3 Forward{0, 0, 1};
}  // namespace Axis

/// Red, green, blue and opacity from 0 to 1, not premultiplied.
struct Color {
    float R = 1, G = 1, B = 1, A = 1;

    static constexpr Color FromHex(unsigned rgb, float alpha = 1) {
        return {(rgb >> 16 & 0xFF) / 255.0f, (rgb >> 8 & 0xFF) / 255.0f, (rgb & 0xFF) / 255.0f, alpha};
    }
    static Color FromVec4(Vec4 value) { return {value.x, value.y, value.z, value.w}; }
    Vec4 ToVec4() const { return {R, G, B, A}; }
    constexpr Color WithAlpha(float alpha) const { return {R, G, B, alpha}; }
    constexpr Color operator*(Color other) const { return {R * other.R, G * other.G, B * other.B, A * other.A}; }
    bool operator==(const Color&) const = default;
};

struct Rect {
    Vec2 Min, Max;

    Vec2 Size() const { return Max - Min; }
    Vec2 Center() const { return (Min + Max) * 0.5f; }
    bool Contains(Vec2 point) const { return point == glm::clamp(point, Min, Max); }
    bool operator==(const Rect&) const = default;
};

inline Rect Union(const Rect& a, const Rect& b) {
    return {glm::min(a.Min, b.Min), glm::max(a.Max, b.Max)};
}

/// What two rectangles have in common; without area where they don't meet.
inline Rect Intersection(const Rect& a, const Rect& b) {
    const Vec2 min = glm::max(a.Min, b.Min);
    return {min, glm::max(min, glm::min(a.Max, b.Max))};
}

inline bool Overlap(const Rect& a, const Rect& b) {
    return a.Min.x <= b.Max.x && b.Min.x <= a.Max.x && a.Min.y <= b.Max.y && b.Min.y <= a.Max.y;
}

/// A box along the axes.
struct Bounds {
    Vec3 Min, Max;

    Vec3 Size() const { return Max - Min; }
    Vec3 Center() const { return (Min + Max) * 0.5f; }
};

struct Ray {
    Vec3 Origin;
    Vec3 Direction;  ///< of length 1

    Vec3 At(float distance) const { return Origin + Direction * distance; }
};

/// The rotation that turns about z, then x, then y.
Quat FromEuler(Vec3 degrees);
/// The inverse of `FromEuler`, each angle from -180 to 180.
Vec3 ToEuler(Quat rotation);
/// The rotation that points z along `forward`; no rotation for a direction without length.
Quat LookRotation(Vec3 forward, Vec3 up = Axis::Up);
/// The angle of the shortest turn from one rotation to the other.
float DegreesBetween(Quat from, Quat to);
/// Turns a rotation toward another by at most `maxDegrees`, and lands exactly on `to`.
Quat TurnToward(Quat from, Quat to, float maxDegrees);

/// Moves a number or vector by at most `maxStep`, and lands exactly on `to`.
template <class T>
T MoveToward(T from, T to, float maxStep) {
    const float distance = glm::length(to - from);
    return distance <= maxStep || distance == 0 ? to : from + (to - from) * (maxStep / distance);
}

/// Where `value` lies between `from` and `to`, clamped to 0…1.
float InverseLerp(float from, float to, float value);

/// The share of a gap to close in `deltaTime`, where `share` is closed in each 60th of a second.
float SharePerFrame(float share, float deltaTime);

}  // namespace engine
