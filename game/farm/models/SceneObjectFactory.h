#pragma once

#include "game/farm/models/SceneObjectBase.h"

namespace game::SceneObjectFactory {

/// A model of the class that belongs to the type, not yet initialised. None for `Default`.
Own<SceneObjectBase> Create(cfg::SceneObjectType type);

}  // namespace game::SceneObjectFactory
