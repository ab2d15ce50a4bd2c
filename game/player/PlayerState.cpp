#include "game/player/PlayerState.h"

#include "game/configuration/DB.h"
#include "game/configuration/documents/Levels.h"

namespace game {

PlayerState PlayerState::NewGame() {
    const cfg::StartSettings& start = DB::StartSettings();
    return {
        .CameraState = {start.CameraPosition->X, start.CameraPosition->Y, start.CameraPosition->Z,
                        start.CameraZoomFactor},
    };
}

}  // namespace game
