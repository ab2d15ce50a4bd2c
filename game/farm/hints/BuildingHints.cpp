/*
 * Popups that point the player to the shop. The rating hint picks its icon from the current city
 * rating at each opening. The hints for a needed building share one base: the caller sets either a
 * certain building with its own action or the default content, and the button runs what was set.
 */
#include "game/farm/hints/BuildingHints.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/economy/CityLevelManager.h"
#include "game/economy/InventoryManager.h"
#include "game/farm/shop/ShopManager.h"

namespace game {

COMPONENT(UIWindowBuildRatingHint)
COMPONENT(UIWindowWorkersHint)
COMPONENT(HouseLimitView)
COMPONENT(UIWindowRatingHint)
COMPONENT(UIWindowCommunalHint)
COMPONENT(UIWindowHouseHint)

void UIWindowRatingHint::Initialize() {
    UIPopupBase::Initialize();
    _showButton->OnClick.Add(this, &UIWindowRatingHint::HandleShowClick);
}

void UIWindowRatingHint::Opened() {
    const int rating = InventoryManager::instance->Count(InventoryManager::CityRating());
    _icon->SetPicture(CityLevelManager::instance->GetIconPathByAmount(rating));
}

void UIWindowRatingHint::HandleShowClick() {
    Close();
    ShopManager::FollowRatingHint();
}

void NeededBuildingHint::Initialize() {
    UIPopupBase::Initialize();
    _showButton->OnClick.Add(this, &NeededBuildingHint::HandleShowClick);
}

// Icon and action are replaced together, here and in `SetDefaultContent`, so one of the two has to
// run before the button is used.
void NeededBuildingHint::SetContent(const cfg::SceneObject& buildingData, Callback<> onShowClick) {
    _buildingIcon->SetPicture(GetIconPath(buildingData));
    _onShowClick = std::move(onShowClick);
}

void NeededBuildingHint::SetDefaultContent() {
    _buildingIcon->SetPicture(_recreationsPageIcon);
    // The page is asked for at the click, and each derived hint answers with its own.
    _onShowClick = {this, [this] { ShopManager::OpenShopOnPage(DefaultPage()); }};
}

void NeededBuildingHint::HandleShowClick() {
    _onShowClick();
    Close();
}

ShopPage UIWindowCommunalHint::DefaultPage() const {
    return ShopPage::Communal;
}

ShopPage UIWindowHouseHint::DefaultPage() const {
    return ShopPage::Houses;
}

}  // namespace game
