/*
 * Runs a strip of building skins that slides in from the side, with a tooltip beside the selected
 * one. SetContent fills the strip from a pool of items; a tap goes through SelectSkinItem, which
 * has the building try the skin on and then shows the tooltip. From there the skin is applied, or
 * bought through a popup whose result comes back to the same handlers. Two items are tracked
 * apart: _lastSelected is the one being tried on, _current the one the building wears.
 */
#include "game/farm/skins/UIContextMenuSkinSelect.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/text/Text.h"
#include "game/camera/FarmCamera.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Buildings.h"
#include "game/configuration/documents/Presentation.h"
#include "game/core/texts/GroupDigits.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/spending/UIWindowResourcesBuy.h"
#include "game/farm/skins/SkinManager.h"
#include "game/farm/views/components/SkinSelectableComponentView.h"
#include "game/interface/Fades.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/Sprites.h"
#include "game/interface/controls/lists/UIScrollRect.h"

namespace game {

COMPONENT(UIContextMenuSkinSelect)

void UIContextMenuSkinSelect::Initialize() {
    UIContextMenuBase::Initialize();
    BlocksClicks = false;
    IsIgnoreDefaultBackground = IsIgnoreMissClick = IsCameraFree = true;
    // Read before Opened first moves the strip aside, since both ends of the slide are worked out
    // from this value.
    _originalX = _scrollTransform->LocalPosition().x;
    _selectButton->OnClick.Add(this, &UIContextMenuSkinSelect::HandleSkinApplied);
    _buyButton->OnClick.Add(this, &UIContextMenuSkinSelect::HandleSkinBuy);
    _view->OnScrolled.Add(this, [this](Vec2 scrolled) {
        // The exchange stores the new offset and compares the old one with it, so only vertical
        // movement drops the selection.
        if (std::exchange(_prevScrollY, scrolled.y) != scrolled.y)
            SelectSkinItem(nullptr);
    });
}

void UIContextMenuSkinSelect::Opened() {
    ToggleTooltip(false, true);
    // The strip jumps to its hidden place first, so that the slide always starts from there, even
    // if an earlier one was cut short.
    _scrollTransform->SetLocalPosition({HiddenX(), _scrollTransform->LocalPosition().y, 0});
    ToggleScroll(true);
}

void UIContextMenuSkinSelect::HandleDeactivationStarted() {
    UIContextMenuBase::HandleDeactivationStarted();
    // The pointer may still be over the strip when the menu closes, so the camera lock is given up
    // here without waiting for OnPointerExit.
    _scrollLock = nullptr;
    ToggleScroll(false);
}

void UIContextMenuSkinSelect::OnPointerEnter(const PointerEvent& /*event*/) {
    // An existing lock is kept, and none is taken while the menu isn't showing or the player is
    // already dragging the farm.
    if (!_scrollLock && IsShowing() && !FarmCamera::IsMovedByHand())
        FarmCamera::Lock(OwnerIn(_scrollLock));
}

void UIContextMenuSkinSelect::OnPointerExit(const PointerEvent& /*event*/) {
    _scrollLock = nullptr;
}

// The strip

void UIContextMenuSkinSelect::SetContent(SkinSelectableComponentView& selectableSkin) {
    _skinComponent = &selectableSkin;
    SelectSkinItem(nullptr);
    // Forgotten before the items go back to the pool; otherwise SetCurrentSkin would clear the
    // mark on an item that may already stand for another skin.
    _current = nullptr;
    _skinItemsPool.ReleaseAll();
    for (const cfg::BuildingSkin* skin : selectableSkin.SkinData().AvailableSkins) {
        UISkinItem& item = *_skinItemsPool.Get(true);
        // A reused item still has its old place among its siblings. Moving each to the end gives
        // the order of AvailableSkins.
        item.GetNode()->SetAsLastSibling();
        item.SetContent(*skin, true);
        // Has to follow the item's SetContent, which switches the current mark off.
        if (skin->Id == selectableSkin.GetCurrentSkin())
            SetCurrentSkin(item);
    }
}

UISkinItem* UIContextMenuSkinSelect::CreateSkinItem() {
    auto* item = _skinItemPrototype->GetNode()->Clone(_view->Content().GetNode())->Get<UISkinItem>();
    item->OnClick.Add(this, [this, item] { SelectSkinItem(item); });
    return item;
}

void UIContextMenuSkinSelect::SetCurrentSkin(UISkinItem& item) {
    if (_current)
        _current->SetCurrent(false);
    _current = &item;
    item.SetCurrent(true);
}

void UIContextMenuSkinSelect::SelectSkinItem(UISkinItem* item) {
    // Tapping the selected item again changes nothing, and neither does dropping a selection that
    // isn't there.
    if (item == _lastSelected || !_skinComponent)
        return;
    const Ref<UISkinItem> previous = std::exchange(_lastSelected, item);
    if (previous) {
        previous->SetSelected(false);
        ToggleTooltip(false, false);
    }
    if (!item)
        return;
    item->SetSelected(true);
    _skinComponent->SetSkin(item->Skin());
    // With a tooltip already open, the new one waits for as long as the old one takes to fade, so
    // its text and place don't change while it is still visible.
    if (previous)
        _tooltipSwitch = DelayedCall(this, DB::UiSettings().PopupOpenFadeTime, [this] { ShowTooltip(); });
    else
        ShowTooltip();
}

float UIContextMenuSkinSelect::HiddenX() const {
    // Two widths to the left of the resting place: at 100 with a width of 150, the strip hides at
    // -200.
    return _originalX - 2 * RectFrame::Of(_scrollTransform).Width();
}

void UIContextMenuSkinSelect::ToggleScroll(bool doShow) {
    _slide.Stop();
    _slide = TweenLocalPosition(this, _scrollTransform, Coordinate::X, doShow ? _originalX : HiddenX(),
                                DB::UiSettings().WindowAnimationTime)
                 .With(Ease::OutCubic);
}

// The tooltip

void UIContextMenuSkinSelect::ShowTooltip() {
    Vec3 place = _tooltipRoot->Position();
    // Only the height follows the selected item; the tooltip keeps its x and z.
    place.y = _lastSelected->GetNode()->Position().y;
    _tooltipRoot->SetPosition(place);
    FillTooltip(*_lastSelected);
    ToggleTooltip(true, false);
}

void UIContextMenuSkinSelect::FillTooltip(const UISkinItem& item) {
    // At most one of the caption and the two buttons is shown: worn, owned but not worn, or still
    // to be bought.
    const bool isCurrent = &item == _current, isOwned = SkinManager::instance->SkinUnlocked(item.Skin());
    _styleName->SetTerm(item.Skin().Name);
    SetShown(_selectedCaption, isCurrent);
    SetShown(_selectButton, !isCurrent && isOwned);
    SetShown(_buyButton, !isCurrent && !isOwned);
    _buyButton->SetText(GroupDigits(item.Skin().Cost));
}

/// One that fades out takes no taps: its buttons belong to a look that is no longer selected.
void UIContextMenuSkinSelect::ToggleTooltip(bool doShow, bool instant) {
    // Cancelling a waiting ShowTooltip matters when the selection is dropped, because that call
    // reads _lastSelected without a check.
    _tooltipSwitch.Cancel();
    _tooltipFade.Stop();
    _tooltipCanvas->BlocksPointer = doShow;
    _tooltipFade = Fade(this, _tooltipCanvas->GetNode(), doShow ? 1 : 0, DB::UiSettings().PopupOpenFadeTime);
    if (instant)
        _tooltipFade.Finish();
}

void UIContextMenuSkinSelect::HandleSkinApplied() {
    if (!_lastSelected || !_skinComponent)
        return;
    _skinComponent->ApplySkin(_lastSelected->Skin(), ApplySkinSources::EditMOde);
    // Must come before FillTooltip, which compares the item with _current to replace the button
    // with the caption.
    SetCurrentSkin(*_lastSelected);
    FillTooltip(*_lastSelected);
}

void UIContextMenuSkinSelect::HandleSkinBuy() {
    if (!_lastSelected || !_skinComponent)
        return;
    const Ref popup = UIManager::instance->ActivatePopup<UIWindowResourcesBuy>();
    if (!popup)
        return;
    const cfg::BuildingSkin& skin = _lastSelected->Skin();
    popup->SetContent(std::vector{GameDataItemWrapper::Of(skin, _skinComponent->BuildingName())},
                      ResourceType::BuildingSkin, AsSource(),
                      ItemPileState{InventoryManager::SoftCurrency().Id, skin.Cost});
    // The capture refers to the skin's configuration entry, not to a local object, so it can be
    // used after this method has returned.
    popup->TryBuy = [&skin] { return SkinManager::instance->TryBuySkin(skin); };
    const auto wear = [this](bool isPaid) {
        // The popup answers later, and the selection may have been dropped by then.
        if (!_lastSelected)
            return;
        // The building stands there in it already, and would lose the look again when it is put down.
        if (isPaid)
            HandleSkinApplied();
        else
            FillTooltip(*_lastSelected);
        _lastSelected->UpdateNotifies();
    };
    popup->OnTransactionCompleted = {this, wear};
}

}  // namespace game
