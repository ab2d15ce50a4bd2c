// Not in use: the game computes with the standard library.
#pragma once

#include <cmath>
#include <limits>
#include <numbers>

/// Arithmetic as the game's formulas use it: roundings give whole numbers, angles may be degrees.
namespace game::FastMath {

constexpr float Epsilon = 0.00001f;
constexpr float Pi = std::numbers::pi_v<float>;
constexpr float PiTwo = 2 * Pi;
constexpr float PiHalf = Pi / 2;
constexpr float RadiansToDegrees = 180 / Pi;
constexpr float DegreesToRadians = Pi / 180;
constexpr float RadFull = PiTwo;
constexpr float DegFull = 360;
constexpr float NearlyOne = 1 - std::numeric_limits<float>::epsilon();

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

/// Brings a value between two limits. Unlike `std::clamp`, it takes limits that cross: `min` is asked first.
template <class T>
constexpr T Clamp(T value, T min, T max) {
    return value < min ? min : value > max ? max : value;
}

/// 1 or -1; for zero 1 too.
constexpr float Sign(float value) {
    return value >= 0 ? 1.0f : -1.0f;
}

/// Whether two numbers are the same, without any tolerance to speak of.
constexpr bool Equals(float a, float b) {
    return Abs(a - b) <= std::numeric_limits<float>::denorm_min();
}

/// The nearest whole number. Halves go away from zero.
inline int Round(float value) {
    return static_cast<int>(std::lround(value));
}

inline int Floor(float value) {
    return Round(std::floor(value));
}

inline int Ceil(float value) {
    return Round(std::ceil(value));
}

// These three do the same for a value that is not negative.
inline int RoundPositive(float value) {
    return Round(value);
}

inline int FloorPositive(float value) {
    return Floor(value);
}

inline int CeilPositive(float value) {
    return Ceil(value);
}

inline float Sqrt(float value) {
    return std::sqrt(value);
}

/// The square root; 0 for a negative value.
inline float SqrtRough(float value) {
    return value > 0 ? Sqrt(value) : 0;
}

/// The angle of a direction, in radians.
inline float Atan2(float y, float x) {
    return std::atan2(y, x);
}

inline float Sin(float radians) {
    return std::sin(radians);
}

inline float Cos(float radians) {
    return std::cos(radians);
}

inline float SinDeg(float degrees) {
    return std::sin(degrees * DegreesToRadians);
}

inline float CosDeg(float degrees) {
    return std::cos(degrees * DegreesToRadians);
}

}  // namespace game::FastMath
