#pragma once

#include "game/farm/models/SceneObjectBase.h"
#include "game/farm/views/SceneObjectView.h"

namespace game {

/// The barn. It has no rules of its own: what lies in it is the player's inventory.
class Barn : public SceneObjectBase {};

/// Opens the storage.
class BarnView : public SceneObjectView {
public:
    void EnterUi() override;
};

}  // namespace game
