#pragma once

#include "game/farm/views/SceneObjectView.h"

namespace game {

/// A new building while the player looks for its place.
class PreviewView : public SceneObjectView {};

/// Opens the storage.
class BarnView : public SceneObjectView {
public:
    void EnterUi() override;
};

/// A decoration has no construction site: a new one falls onto its place and bounces.
class DecorView : public SceneObjectView {
public:
    void Initialize(SceneObjectBase& sceneObject, bool initialCreation) override;

private:
    void DropIn();
};

/// Names the animator of an object that has none on its root.
class SceneObjectAnimatorFinder : public Component {
public:
    Ref<engine::Animator> Animator;

    BOOST_DESCRIBE_CLASS(SceneObjectAnimatorFinder, (Component), (Animator), (), ())
};

/// A mark that an object's template may carry for its authors. The game ignores it.
class SceneObjectEditor : public Component {
    BOOST_DESCRIBE_CLASS(SceneObjectEditor, (Component), (), (), ())
};

}  // namespace game
