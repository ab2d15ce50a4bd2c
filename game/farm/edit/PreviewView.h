#pragma once

#include "game/farm/models/SceneObjectBase.h"
#include "game/farm/views/SceneObjectView.h"

namespace game {

/// A new building while the player looks for its place. `EditSession` has its rules.
class PreviewObjectBase : public SceneObjectBase {};
class PreviewView : public SceneObjectView {};

}  // namespace game
