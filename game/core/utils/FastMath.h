#pragma once

#include <cmath>
#include <numbers>

/// Arithmetic as the game's formulas use it: roundings give whole numbers, angles may be degrees.
namespace game::FastMath {

constexpr float Epsilon = 0.00001f;
constexpr float Pi = std::numbers::pi_v<float>;
constexpr float PiTwo = 2 * Pi;
constexpr float PiHalf = Pi / 2;
constexpr float RadiansToDegrees = 180 / Pi;
constexpr float DegreesToRadians = Pi / 180;

template <class T>
constexpr T Min(T a, T b) {
    return a < b ? a : b;
}

template <class T>
constexpr T Max(T a, T b) {
    return a > b ? a : b;
}

template <class T>
constexpr T Abs(T value) {
    return value < 0 ? -value : value;
}

/// Unlike `std::clamp`, it takes limits that cross: `min` is asked first.
template <class T>
constexpr T Clamp(T value, T min, T max) {
    return value < min ? min : value > max ? max : value;
}

/// 1 for zero too.
constexpr float Sign(float value) {
    return value >= 0 ? 1.0f : -1.0f;
}

/// Halves go away from zero.
inline int Round(float value) {
    return static_cast<int>(std::lround(value));
}

inline int Floor(float value) {
    return Round(std::floor(value));
}

inline int Ceil(float value) {
    return Round(std::ceil(value));
}

inline float SinDeg(float degrees) {
    return std::sin(degrees * DegreesToRadians);
}

inline float CosDeg(float degrees) {
    return std::cos(degrees * DegreesToRadians);
}

}  // namespace game::FastMath
