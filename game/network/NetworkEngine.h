#pragma once

#include <string>
#include <string_view>

#include "game/core/NotYet.h"

/// The client of the game server.
namespace game::NetworkEngine {

/// Empty while the server doesn't know the player.
inline std::string UserId() {
    NotYet("network: who is the player");
    return "";
}

inline void AppLogRequest(std::string_view /*message*/, bool /*logSave*/) {
    NotYet("network: send a line to the server's log");
}

}  // namespace game::NetworkEngine
