#include "game/farm/views/SmallViews.h"

#include "engine/motion/clips/Animator.h"
#include "engine/scene/ComponentClass.h"
#include "game/economy/storage/UIWindowInventory.h"
#include "game/farm/models/PlainObjects.h"
#include "game/farm/scene/SceneObjectFactory.h"
#include "game/farm/views/components/MovableComponentView.h"
#include "game/interface/UIManager.h"

namespace game {

COMPONENT(SceneObjectAnimatorFinder)
COMPONENT(SceneObjectEditor)
SCENE_OBJECT(Barn, Barn, BarnView)
SCENE_OBJECT(Decor, Decor, DecorView)
SCENE_OBJECT(Preview, PreviewObjectBase, PreviewView)

void BarnView::EnterUi() {
    UIManager::instance->EnqueueWindow<UIWindowInventory>();
}

void DecorView::Initialize(SceneObjectBase& sceneObject, bool initialCreation) {
    SceneObjectView::Initialize(sceneObject, initialCreation);
    // By then the preview has left the place, and the mode is back to playing.
    if (initialCreation && Movable)
        NextFrameCall(Movable, [this] { DropIn(); });
}

void DecorView::DropIn() {
    Movable->NeedBounceEffect = true;
    GetNode()->SetPosition(GetNode()->Position() + Axis::Up * MovableComponentView::FlyOffset);
    Movable->PickUp();
    Movable->Drop();
}

}  // namespace game
