// Not used by the game yet.

#pragma once

#include <vector>

#include "game/interface/flights/Flight.h"

namespace game {

/// Flights in steps: those of a step fly together, and the next step begins when they have all completed.
///
///     FlyAnimationSequence().Add(coin).Join(star).Add(wheat).Play(this);
class FlyAnimationSequence {
public:
    Callback<> OnStart, OnCompleted;

    /// Begins a new step with a flight. `Join` adds a flight to the same step.
    FlyAnimationSequence& Add(Flight flight);
    FlyAnimationSequence& Join(Flight flight);
    /// Starts the flights, which go on for as long as `owner` lives, also without this object. Only the first call
    /// counts.
    void Play(const Object* owner);

private:
    std::vector<std::vector<Flight>> _steps;
    bool _hasPlayed = false;
};

}  // namespace game
