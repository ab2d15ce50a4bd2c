#pragma once

#include <cstdint>
#include <tuple>

namespace game {

struct PlayerState;

/// How far a farm has come: what the server is told, and what a player compares two farms by.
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

/// None before the saved game has been loaded.
const PlayerState* PlayedFarm();

}  // namespace game
