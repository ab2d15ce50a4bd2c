#pragma once

#include "engine/script/Script.h"
#include "game/farm/models/SceneObjectBase.h"

namespace play {

/// By its id, or the newest of a kind. Throws where the farm has none.
game::SceneObjectBase& ObjectNamed(const engine::ScriptValue& name);

}  // namespace play
