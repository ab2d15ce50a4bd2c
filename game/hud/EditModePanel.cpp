#include "game/hud/EditModePanel.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Shop.h"
#include "game/core/NotYet.h"
#include "game/core/texts/GroupDigits.h"
#include "game/interface/controls/buttons/UIButton.h"

namespace game {
namespace {

void Execute(std::string_view /*commandName*/) {
    NotYet("farm: the edit panel's commands");
}

}  // namespace

COMPONENT(EditModePanel)

void EditModePanel::Initialize() {
    UIBase::Initialize();
    _acceptButton->OnClick.Add(this, [this] { Execute(_acceptCommand); });
    _cancelButton->OnClick.Add(this, [this] { Execute(_cancelCommand); });
    _rotateButton->OnClick.Add(this, [] { Execute("RotateSceneObjectCommand"); });
}

SceneObjectView* EditModePanel::GetCurrentMovingObject() {
    NotYet("farm: what is being moved");
    return nullptr;
}

void EditModePanel::SetVisibility(bool value, GameMode mode) {
    SetVisibility(value);
    SetCommands(mode);
    _mode = mode;
    _purchasePrice->SetActive(mode == GameMode::BuildFromShop);
    if (value)
        Update(0);
}

void EditModePanel::SetCommands(GameMode mode) {
    struct Commands {
        GameMode Mode;
        std::string_view Accept, Cancel;
    };
    constexpr Commands ByMode[] = {
        {GameMode::SingleEdit, "PlaceSceneObjectCommand", "PlaceSceneObjectOnStartPositionCommand"},
        {GameMode::MultipleEdit, "PlaceSceneObjectCommand", "PlaceSceneObjectOnStartPositionCommand"},
        {GameMode::BuildFromShop, "BuyNewSceneObject", "RemovePreviewSceneObjectCommand"},
        {GameMode::BuildFromStorage, "SetNewSceneObject", "RemovePreviewSceneObjectCommand"},
    };
    if (const Commands* commands = std::ranges::find(ByMode, mode, &Commands::Mode); commands != std::end(ByMode)) {
        _acceptCommand = commands->Accept;
        _cancelCommand = commands->Cancel;
    }
}

void EditModePanel::Update(float /*deltaTime*/) {
    NotYet("farm: can what is moved be placed and turned");
}

void EditModePanel::ShowPrice() {
    NotYet("farm: the price of the preview");
}

}  // namespace game
