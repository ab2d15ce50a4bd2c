#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

namespace game {
struct PlayerState;
}

/// The player's state as bytes and back: BSON for the device, JSON for the server.
namespace game::SaveFormat {

std::string ToBson(const PlayerState& state);
std::string ToJson(const PlayerState& state);

/// Thrown for data that is no saved state. The message names the member at which that showed.
struct Damaged : std::runtime_error {
    using runtime_error::runtime_error;
};
/// Thrown for a save of a later version of the game: this one would lose what it doesn't know of.
struct TooNew : std::runtime_error {
    using runtime_error::runtime_error;
};

// These two take any bytes: they give a state that is safe to play, or throw one of the two errors above. Members that
// the data lacks keep their defaults, and those that the state lacks are skipped.
PlayerState FromBson(std::string_view bytes);
PlayerState FromJson(std::string_view text);

}  // namespace game::SaveFormat
