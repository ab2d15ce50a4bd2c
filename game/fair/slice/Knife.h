#pragma once

#include "game/fair/slice/SliceData.h"

namespace game::slice {

/// The swing of the knife about its hinge.
class Knife {
public:
    explicit Knife(const KnifeSettings& settings) : _settings(settings) {}

    /// How many degrees the blade stands above the table.
    float Angle() const;
    bool IsDown() const { return _motion == Motion::Cutting && Angle() < _settings.TouchAngle; }
    bool IsStunned() const { return _motion == Motion::Stunned; }

    /// Chops, down and up again. Ignored unless the knife is at rest.
    void Cut(float time);
    /// Lets the knife bounce back, and tremble for a while.
    void Stun();
    /// Puts the knife up and at rest, at once.
    void Revive() { _motion = Motion::Raised; }
    /// Moves the knife on. True if a chop has ended.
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
