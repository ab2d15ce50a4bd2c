#pragma once

#include <filesystem>

#include "game/Game.h"

namespace game {

/// The folder that holds `content/`: the nearest one above the running program that does. Throws where there is none.
std::filesystem::path HomeFolder();

/// Makes the game's assets and texts available: `content/`, the emoji pictures as "emoji/…", the font as "fonts/…".
void MountContent();

}  // namespace game
