#include "game/fair/slice/Knife.h"

#include <cmath>
#include <utility>

#include "engine/motion/Ease.h"

namespace game::slice {

float Knife::Angle() const {
    constexpr float RisingShare = 0.0625f, ShakeDegrees = 15, Vibrations = 10;
    if (_motion == Motion::Raised)
        return _settings.UpAngle;
    if (_motion == Motion::Cutting)
        return _settings.UpAngle * std::abs(1 - 2 * _progress);
    if (_progress < RisingShare)
        return Blend(_settings.TouchAngle, _settings.UpAngle, _progress / RisingShare);
    const float shake = InverseLerp(RisingShare, 1, _progress);
    return _settings.UpAngle + ShakeDegrees * (1 - shake) * std::sin(glm::radians(360 * Vibrations * shake));
}

void Knife::Cut(float time) {
    if (_motion == Motion::Raised)
        Begin(Motion::Cutting, time);
}

void Knife::Stun() {
    Begin(Motion::Stunned, _settings.StunTime);
}

void Knife::Begin(Motion motion, float duration) {
    _motion = motion;
    _duration = duration;
    _progress = 0;
}

bool Knife::Advance(float seconds) {
    if (_motion == Motion::Raised)
        return false;
    _progress += seconds / _duration;
    return _progress >= 1 && std::exchange(_motion, Motion::Raised) == Motion::Cutting;
}

}  // namespace game::slice
