#include "game/hud/HudPanels.h"

#include "engine/motion/clips/Animator.h"
#include "engine/ui/Canvas.h"
#include "game/economy/counters/CountPanels.h"
#include "game/hud/UIInventoryBar.h"
#include "game/store/bank/BoostCountPanel.h"

namespace game {

void HudPanels::SetGroupShown(const PanelGroup& group, bool isShown) {
    for (Animator* panel : group)
        panel->SetBool("Show", isShown);
}

void HudPanels::DropGroup(const PanelGroup& group) {
    for (Animator* panel : group)
        panel->SetTrigger("Drop");
    SetGroupShown(group, false);
}

void HudPanels::ShowHUDElementsAnimated() {
    SetTopPanelVisibilityAnimated(true);
    SetBottomPartVisibilityAnimated(true);
}

void HudPanels::HideHUDElementsAnimated() {
    SetTopPanelVisibilityAnimated(false);
    SetBottomPartVisibilityAnimated(false);
}

void HudPanels::HideHUDElementsAnimatedWithoutTopRight() {
    SetTopLeftVisibilityAnimated(false);
    SetTopRightVisibilityAnimated(true);
    SetBottomPartVisibilityAnimated(false);
}

void HudPanels::SetTopPanelVisibilityAnimated(bool visible) {
    if (HudTopPanelLocked)
        return;
    SetTopLeftVisibilityAnimated(visible);
    SetTopRightVisibilityAnimated(visible);
}

void HudPanels::SetTopLeftVisibilityAnimated(bool visible) {
    SetGroupShown(_topLeftPanels, visible);
    _inventoryBar->SetShownWithHud(visible);
}

void HudPanels::SetTopRightVisibilityAnimated(bool visible) {
    SetGroupShown(_topRightPanels, visible);
}

void HudPanels::SetBottomPartVisibilityAnimated(bool visible) {
    SetBottomLeftVisibilityAnimated(visible);
    SetBottomRightVisibilityAnimated(visible);
    for (const PanelGroup* side : {&_leftSidePanels, &_rightSidePanels}) {
        if (visible)
            SetGroupShown(*side, true);
        else
            DropGroup(*side);
    }
}

void HudPanels::SetBottomLeftVisibilityAnimated(bool visible) {
    SetGroupShown(_bottomLeftSide, visible);
}

void HudPanels::SetBottomRightVisibilityAnimated(bool visible) {
    SetGroupShown(_bottomRightSide, visible);
}

void HudPanels::SetCurrencyPanelsVisibilityByHider(bool visible) {
    _currencyElementsGroup->SortingLayer = visible ? CanvasLayer::Popup : CanvasLayer::Default;
}

void HudPanels::SetLeftPanelVisibilityAnimated(bool visible) {
    SetGroupShown(_leftSidePanels, visible);
}

void HudPanels::SetRightPanelVisibilityAnimated(bool visible) {
    SetGroupShown(_rightSidePanels, visible);
}

void HudPanels::DropBottomPanelImmediately() {
    DisableBottomPanel();
    SetBottomPartVisibilityAnimated(false);
}

void HudPanels::DisableBottomPanel() {
    DropGroup(_bottomLeftSide);
    DropGroup(_bottomRightSide);
}

void HudPanels::DisableTopPanel() {
    DropGroup(_topLeftPanels);
    _inventoryBar->SetShownWithHud(false);
    DisableCounters();
}

void HudPanels::DisableCounters() {
    DropGroup(_topRightPanels);
}

}  // namespace game
