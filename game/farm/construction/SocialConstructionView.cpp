#include "game/farm/construction/SocialConstructionView.h"

#include "engine/time/Clock.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/farm/SceneManager.h"
#include "game/farm/construction/ConstructionOrbs.h"
#include "game/farm/construction/ConstructionVisual.h"
#include "game/farm/models/EvolvableSceneObject.h"

namespace game {
namespace {

constexpr float SecondsBeforeSinking = 0.5f;
constexpr float SecondsOfSinking = 0.2f;

}  // namespace

void SocialConstructionView::Initialize(SceneObjectBase& sceneObject, bool initialCreation) {
    EvolvableView::Initialize(sceneObject, initialCreation);
    // Its orb asks for the price of starting.
    if (sceneObject.Data().SocialConstructionData && !Evolvable().IsStarted())
        InitializeInProgress();
}

void SocialConstructionView::HandleClick() {
    if (SceneManager::instance->CurrentGameMode() != GameMode::Game)
        return SceneObjectView::HandleClick();
    if (IsFinishing() || !ConstructionOrb())
        return;
    if (Evolvable().IsDone())
        BeginFinishDialogue();
    else if (Evolvable().IsReady())
        FinishConstructionResource();
    else if (Evolvable().IsStarted())
        ConstructionOrb()->ShowSpeedup();
    else
        OpenResourcesWindow();
}

void SocialConstructionView::RemoveFromScene(float removeTime, bool isFinal) {
    if (!isFinal)
        return EvolvableView::RemoveFromScene(removeTime, isFinal);
    DelayedCall(this, SecondsBeforeSinking, [this] {
        ConstructionVisual::Of(*this).EndBuildingAnimation();
        GetNode()->DestroyAfter(SecondsOfSinking);
    });
}

}  // namespace game
