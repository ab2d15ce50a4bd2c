#pragma once

#include <optional>
#include <string_view>

#include "game/start/Managers.h"

namespace game {

/// One run of the game on one state, from its managers to the player's control, and the end of all that it has made.
/// The game and the tests' farms go through the same steps; a test stops after those that it needs.
class Session {
public:
    Session() = default;
    ~Session();

    /// The configuration is loaded, and `state` outlives the session.
    void StartManagers(PlayerState& state);
    void EnterScene(std::string_view name);
    void GiveControl();

private:
    std::optional<Managers> _managers;
};

}  // namespace game
