#pragma once

#include "game/farm/models/SceneObjectBase.h"
#include "game/farm/views/SceneObjectView.h"

namespace game {

/// A decoration. It only stands there.
class Decor : public SceneObjectBase {};

/// A decoration has no construction site: a new one falls onto its place and bounces.
class DecorView : public SceneObjectView {
public:
    void Initialize(SceneObjectBase& sceneObject, bool initialCreation) override;

private:
    void DropIn();
};

}  // namespace game
