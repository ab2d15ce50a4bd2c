#pragma once

#include <cmath>
#include <type_traits>

#include "engine/motion/clips/ClipTrack.h"

/// Conversions between the types of fields and the `Vec4` in which a track keeps their values.
namespace engine {

/// Calls `visit` with a value of the type; not at all for `Other`.
template <class Visit>
void VisitType(ClipTrack::Type type, Visit&& visit) {
    switch (type) {
        case ClipTrack::Type::Bool: return visit(bool());
        case ClipTrack::Type::Int: return visit(int());
        case ClipTrack::Type::Float: return visit(float());
        case ClipTrack::Type::Vec2: return visit(Vec2());
        case ClipTrack::Type::Vec3: return visit(Vec3());
        case ClipTrack::Type::Vec4: return visit(Vec4());
        case ClipTrack::Type::Color: return visit(Color());
        case ClipTrack::Type::Other: return;
    }
}

template <class T>
Vec4 Packed(T value) {
    if constexpr (std::is_arithmetic_v<T>)
        return Vec4(static_cast<float>(value));
    else if constexpr (std::same_as<T, Vec2>)
        return Vec4(value, 0, 0);
    else if constexpr (std::same_as<T, Vec3>)
        return Vec4(value, 0);
    else if constexpr (std::same_as<T, Color>)
        return value.ToVec4();
    else
        return value;
}

template <class T>
T Unpacked(Vec4 value) {
    if constexpr (std::is_integral_v<T>)
        return static_cast<T>(std::lround(value.x));
    else if constexpr (std::same_as<T, float>)
        return value.x;
    else if constexpr (std::same_as<T, Color>)
        return Color::FromVec4(value);
    else
        return T(value);
}

}  // namespace engine
