#pragma once

#include <memory>

#include "game/start/GameRunner.h"

namespace bench {

/// The game, with the player's consent given and the loading screen gone. It has drawn nothing yet.
std::unique_ptr<game::GameRunner> StartGame(engine::Application& application);

}  // namespace bench
