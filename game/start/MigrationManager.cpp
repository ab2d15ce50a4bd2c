#include "game/start/MigrationManager.h"

#include "game/core/GameVersion.h"
#include "game/core/NotYet.h"
#include "game/player/PlayerState.h"

namespace game {

void MigrationManager::Initialize(PlayerState& state) {
    NotYet("start: bring an older save up to date");
    state.Meta.BuildVersion = GameVersion;
}

}  // namespace game
