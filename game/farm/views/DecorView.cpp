#include "game/farm/views/DecorView.h"

#include "game/farm/scene/SceneObjectFactory.h"
#include "game/farm/views/components/MovableComponentView.h"

namespace game {

SCENE_OBJECT(Decor, Decor, DecorView)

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
