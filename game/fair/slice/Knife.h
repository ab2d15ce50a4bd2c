#pragma once

#include "game/fair/slice/SliceData.h"

namespace game::slice {

/// The swing of the knife about its hinge.
class Knife {
public:
    explicit Knife(const KnifeSettings& settings) : _settings(settings) {}

    /// Degrees above the table.
    float Angle() const;
    bool IsDown() const { return _motion == Motion::Cutting && Angle() < _settings.TouchAngle; }
    bool IsStunned() const { return _motion == Motion::Stunned; }

    /// Down and up again. Ignored unless the knife is at rest.
    void Cut(float time);
    /// It bounces back, and trembles.
    void Stun();
    /// Up and at rest, at once.
    void Revive() { _motion = Motion::Raised; }
    /// True where a chop has ended.
    bool Advance(float seconds);

private:
    enum class Motion { Raised, Cutting, Stunned };

    void Begin(Motion motion, float duration);

    KnifeSettings _settings;
    Motion _motion = Motion::Raised;
    float _duration = 0;
    float _progress = 0;
};

}  // namespace game::slice
