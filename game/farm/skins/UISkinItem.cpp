/*
 * Draws one skin in the strip and its marks for new, for sale and worn. The marks follow
 * SkinManager, except for the worn one, which the owner of the item sets through SetCurrent after
 * SetContent.
 */
#include "game/farm/skins/UISkinItem.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Buildings.h"
#include "game/configuration/documents/Presentation.h"
#include "game/farm/skins/SkinManager.h"
#include "game/interface/UIManager.h"

namespace game {

COMPONENT(UISkinItem)

void UISkinItem::SetContent(const cfg::BuildingSkin& skin, bool isUnlocked) {
    _skin = &skin;
    GetNode()->SetName(skin.Id);
    // Clears what a reused item showed before. It precedes UpdateNotifies, which reads the current
    // mark to decide on the buy mark.
    ResetItem();
    UpdateNotifies();
    _houseIcon->SetPicture(GetIconPath(skin));
    UIManager::SetGrayscale(_houseIcon, !isUnlocked);
    _skinLocked->SetActive(!isUnlocked);
}

void UISkinItem::ResetItem() {
    _animationTransform->SetLocalScale(Vec3(1));
    _currentNotify->SetActive(false);
}

void UISkinItem::UpdateNotifies() {
    // Newness is read before the skin is noted as seen; the other way round the mark would never
    // appear. A second call therefore hides it.
    _newNotify->SetActive(SkinManager::instance->IsNew(*_skin));
    SkinManager::instance->SetSkinNew(*_skin);
    UpdateBuyButton();
}

void UISkinItem::SetCurrent(bool isCurrent) {
    _currentNotify->SetActive(isCurrent);
    UpdateBuyButton();
}

void UISkinItem::UpdateBuyButton() {
    // The current mark's node doubles as the flag for being worn, so whoever switches it has to
    // call this afterwards.
    _buyNotify->SetActive(!_currentNotify->IsActive() && !SkinManager::instance->SkinUnlocked(*_skin));
}

void UISkinItem::SetSelected(bool isSelected) {
    TweenScale(WhileActive(), _animationTransform, isSelected ? 1.17f : 1, DB::UiSettings().PopupOpenFadeTime);
}

}  // namespace game
