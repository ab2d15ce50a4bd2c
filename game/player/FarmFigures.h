#pragma once

#include <cstdint>
#include <tuple>

namespace game {

struct PlayerState;

/// How far a farm has come. The server is told these figures, and a player compares two farms by them.
struct FarmFigures {
    explicit FarmFigures(const PlayerState& farm);

    bool IsAheadOf(const FarmFigures& other) const {
        return std::tie(Level, Experience) > std::tie(other.Level, other.Experience);
    }

    int Level;
    int64_t Experience;
    int Coins;
    int Gems;
};

/// The farm that is being played. Null before the saved game has been loaded.
const PlayerState* PlayedFarm();

}  // namespace game
