#include "game/hud/EditModePanel.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Shop.h"
#include "game/core/texts/GroupDigits.h"
#include "game/farm/SceneManager.h"
#include "game/farm/edit/Commands.h"
#include "game/farm/edit/EditSession.h"
#include "game/farm/shop/ShopManager.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/interface/controls/buttons/UIButton.h"

namespace game {
namespace {

void Execute(std::string_view commandName) {
    if (const std::optional<Command> command = CommandsFactory::Create(commandName))
        command->Execute();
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
    return SceneManager::instance->Edit().GetPreviewOrFlyingSceneObject();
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
    const SceneObjectView* moving = GetCurrentMovingObject();
    _pickupCaption->SetActive(!moving && (_mode == GameMode::SingleEdit || _mode == GameMode::MultipleEdit));
    // It only looks disabled: a click on it is answered with the reason.
    _acceptButton->SetVisualEnabled(moving && moving->CanPlace());
    if (!moving)
        return;
    _rotateButton->SetEnabled(moving->CanRotate());
    if (_mode == GameMode::BuildFromShop && std::exchange(_pricedPreview, moving) != moving)
        ShowPrice();
}

void EditModePanel::ShowPrice() {
    // The preview's own document is that of the site, which buildings of one size share.
    const cfg::SceneObject* building = SceneManager::instance->Edit().PreviewedBuilding();
    for (const cfg::ShopItem& entry : DB::instance->GameData.GetShopItems()) {
        const cfg::ItemPile* price = entry.SceneObject == building ? ShopManager::GetCurrentPrice(entry) : nullptr;
        if (!price)
            continue;
        _purchasePriceText->SetText(GroupDigits(price->Count));
        _icon->SetPicture(GetIconPath(*price->Item));
        return;
    }
    _purchasePrice->SetActive(false);
}

}  // namespace game
