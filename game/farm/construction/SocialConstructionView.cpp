#include "game/farm/construction/SocialConstructionView.h"

#include "game/configuration/documents/SceneObjects.h"
#include "game/farm/SceneManager.h"
#include "game/farm/models/EvolvableSceneObject.h"
#include "game/farm/scene/SceneObjectFactory.h"

namespace game {

SCENE_OBJECT(SocialConstruction, SocialConstructionBase, SocialConstructionView)

void SocialConstructionView::Initialize(SceneObjectBase& sceneObject, bool initialCreation) {
    EvolvableView::Initialize(sceneObject, initialCreation);
    // A site that has not begun already needs its orb, which asks for the price of starting.
    if (sceneObject.Data().SocialConstructionData && !Evolvable().IsStarted())
        InitializeInProgress();
}

bool SocialConstructionView::HasScaffolding() const {
    return Model().Data().SocialConstructionData->IsAbandoned;
}

void SocialConstructionView::HandleClick() {
    if (SceneManager::instance->CurrentGameMode() != GameMode::Game)
        return SceneObjectView::HandleClick();
    if (ConstructionOrb())
        HandleConstructionClick();
}

}  // namespace game
