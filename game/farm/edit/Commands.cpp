/*
 * Maps the names of edit panel commands to functions that act on the one `EditSession` of the
 * scene manager. The commands carry no state: the object concerned is looked up when a command
 * runs, and may be missing. Moving ends through `EndSingleEdit`, while the session itself leaves
 * the build modes once a new building is placed or given up.
 */
#include "game/farm/edit/Commands.h"

#include "game/core/EventAggregator.h"
#include "game/farm/SceneManager.h"
#include "game/farm/edit/EditSession.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/farm/views/components/MovableComponentView.h"
#include "game/farm/views/components/RotatableComponentView.h"
#include "game/interface/display/UIHelper.h"

namespace game {
namespace {

EditSession& Session() {
    return SceneManager::instance->Edit();
}

// `MultipleEdit` is kept, so that the player can go on to the next object.
void EndSingleEdit() {
    if (Session().CurrentGameMode() != GameMode::MultipleEdit)
        Session().SetGameMode(GameMode::Game);
}

void PlaceFlyingObject() {
    SceneObjectView* flying = Session().GetFlyingSceneObject();
    if (!flying || !flying->CanPlace())
        return Session().ShowCantPlaceMessage();
    flying->Movable->NeedBounceEffect = true;
    flying->Place();
    // Has to follow `Place`, because entering `Game` sends an object that is still flying back to
    // its start.
    EndSingleEdit();
}

void SendFlyingObjectBack() {
    // Needed for `MultipleEdit`, where `EndSingleEdit` changes nothing and so would not send the
    // object back.
    if (SceneObjectView* flying = Session().GetFlyingSceneObject())
        flying->PlaceOnStartPosition();
    EndSingleEdit();
}

void PlaceNewObject(bool isFree) {
    const PlaceResult result = Session().SetNewSceneObject(isFree);
    if (result == PlaceResult::NoRoom)
        Session().ShowCantPlaceMessage();
    // The other results need no window: `Placed` is a success, and `NothingToPlace` is passed over
    // in silence.
    if (result == PlaceResult::TooExpensive)
        UIHelper::ShowNotEnoughResourcesUI();
}

void CancelBuilding() {
    // Told first: afterwards the view has no model that could say what it was.
    if (SceneObjectView* preview = Session().GetPreviewSceneObject())
        EventAggregator::instance->HandleBuildingCancel(preview);
    Session().RemovePreviewSceneObject();
}

void TurnCarriedObject() {
    const SceneObjectView* carried = Session().GetPreviewOrFlyingSceneObject();
    if (carried && carried->Rotatable)
        carried->Rotatable->Rotate();
}

constexpr std::pair<std::string_view, void (*)()> CommandsByName[] = {
    {"PlaceSceneObjectCommand", PlaceFlyingObject},
    {"PlaceSceneObjectOnStartPositionCommand", SendFlyingObjectBack},
    {"BuyNewSceneObject", [] { PlaceNewObject(false); }},
    {"SetNewSceneObject", [] { PlaceNewObject(true); }},
    {"RemovePreviewSceneObjectCommand", CancelBuilding},
    {"RotateSceneObjectCommand", TurnCarriedObject},
};

}  // namespace

std::optional<Command> CommandsFactory::Create(std::string_view name) {
    for (const auto& [known, execute] : CommandsByName) {
        if (known == name)
            return Command(execute);
    }
    return std::nullopt;
}

}  // namespace game
