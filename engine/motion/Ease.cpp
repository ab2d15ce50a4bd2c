#include "engine/motion/Ease.h"

#include <cmath>
#include <numbers>

namespace engine {
namespace {

constexpr float Pi = std::numbers::pi_v<float>;

float Sine(float time) {
    return 1 - std::cos(time * Pi / 2);
}

template <int Exponent>
float Power(float time) {
    return std::pow(time, float{Exponent});
}

float Expo(float time) {
    return std::exp2(10 * (time - 1));
}

float Circ(float time) {
    return 1 - std::sqrt(1 - time * time);
}

float Elastic(float time) {
    constexpr float period = 0.3f;
    return Expo(time) * std::cos((1 - time) * 2 * Pi / period);
}

float Back(float time) {
    constexpr float pull = 1.70158f;  // overshoots by a tenth
    return time * time * ((pull + 1) * time - pull);
}

/// A ball's hops played backwards: each is twice as long and four times as high as the one before.
float Bounce(float time) {
    float place = time * 2.75f;
    float halfHop = 0.125f;
    for (; place > 2 * halfHop; halfHop *= 2)
        place -= 2 * halfHop;
    return place * (2 * halfHop - place);
}

/// The `In` form of each family, in the order of the enumeration.
constexpr float (*Families[])(float) = {Sine, Power<2>, Power<3>, Power<4>, Power<5>, Expo,
                                        Circ, Elastic,  Back,     Bounce,   Power<2>};

}  // namespace

float Eased(Ease ease, float time) {
    if (time <= 0 || time >= 1)
        return time <= 0 ? 0 : 1;
    if (ease == Ease::Linear || ease == Ease::Flash || ease < Ease::Linear || ease > Ease::InOutFlash)
        return time;
    const int index = static_cast<int>(ease) - (ease < Ease::Flash ? 1 : 2);
    const auto in = Families[index / 3];
    switch (index % 3) {
        case 0: return in(time);
        case 1: return 1 - in(1 - time);
        default: return time < 0.5f ? in(2 * time) / 2 : 1 - in(2 - 2 * time) / 2;
    }
}

Color Blend(Color from, Color to, float share) {
    return Color::FromVec4(Blend(from.ToVec4(), to.ToVec4(), share));
}

Quat Blend(Quat from, Quat to, float share) {
    return share == 1 ? to : glm::normalize(glm::slerp(from, to, share));
}

}  // namespace engine
