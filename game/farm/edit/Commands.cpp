#include "game/farm/edit/Commands.h"

#include "game/core/EventAggregator.h"
#include "game/core/NotYet.h"
#include "game/farm/SceneManager.h"
#include "game/farm/edit/EditSession.h"

namespace game {
namespace {

EditSession& Session() {
    return SceneManager::instance->Edit();
}

void EndSingleEdit() {
    if (Session().CurrentGameMode() != GameMode::MultipleEdit)
        Session().SetGameMode(GameMode::Game);
}

void PlaceFlyingObject() {
    NotYet("views: put down what is carried");
}

void SendFlyingObjectBack() {
    EndSingleEdit();
}

void CancelBuilding() {
    SceneObjectView* preview = Session().GetPreviewSceneObject();
    Session().RemovePreviewSceneObject();
    EventAggregator::instance->HandleBuildingCancel(preview);
}

void TurnCarriedObject() {
    NotYet("views: turn what is carried");
}

constexpr std::pair<std::string_view, void (*)()> CommandsByName[] = {
    {"PlaceSceneObjectCommand", PlaceFlyingObject},
    {"PlaceSceneObjectOnStartPositionCommand", SendFlyingObjectBack},
    {"BuyNewSceneObject", [] { Session().SetNewSceneObject(false); }},
    {"SetNewSceneObject", [] { Session().SetNewSceneObject(true); }},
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
