#include "game/hud/UIHUD.h"

#include "engine/motion/Animator.h"
#include "engine/scene/ComponentClass.h"
#include "game/core/EventAggregator.h"
#include "game/core/NotYet.h"
#include "game/interface/UIManager.h"
#include "game/story/ConversationManager.h"

namespace game {

COMPONENT(UIHUD)

namespace {

using PanelGroup = std::vector<Ref<Animator>>;

void SetGroupShown(const PanelGroup& group, bool isShown) {
    for (Animator* panel : group)
        panel->SetBool("Show", isShown);
}

void DropGroup(const PanelGroup& group) {
    for (Animator* panel : group)
        panel->SetTrigger("Drop");
    SetGroupShown(group, false);
}

}  // namespace

void UIHUD::Initialize() {
    UIBase::Initialize();
    SubscribeGameButtons();
    UIManager::instance->HUD = this;
    UIManager::instance->OnShowHud.Add(this, &UIHUD::Appear);
    EventAggregator::instance->OnUiInitialized.Add(this, [this] { SetVisibility(false); });
    EventAggregator::instance->OnActivateOverlay.Add(this, &UIHUD::GiveWayTo);
    EventAggregator::instance->OnSomeOverlayDeactivated.Add(this, &UIHUD::HandleOverlayDeactivated);
}

void UIHUD::SubscribeGameButtons() {
    const std::pair<UIButton*, std::string_view> buttons[] = {
        {_buttonSettings, "player: open the settings"},
        {_buttonStorage, "economy: open the storage"},
        {_buttonExp, "economy: show the next level's reward"},
        {_buttonRequests, "orders: open the player's order board"},
        {_buttonShop, "farm: open the shop"},
        {_buttonWorkers, "people: open the list of workers"},
        {_buttonJournal, "story: open the journal"},
        {_buttonMail, "community: open the mail"},
        {_buttonMinigame, "fair: open the schedule"},
    };
    for (const auto& [button, wish] : buttons)
        button->OnClick.Add(this, [wish] { NotYet(wish); });
}

void UIHUD::GiveWayTo(UIOverlayBase* overlay) {
    switch (overlay->HidesOfHud()) {
        case HudHiding::All: return HideHUDElementsAnimated(false);
        case HudHiding::AllButCounters: return HideHUDElementsAnimatedWithoutTopRight();
        case HudHiding::Bottom: return SetBottomPartVisibilityAnimated(false);
    }
}

void UIHUD::Appear() {
    SetVisibility(true);
    if (!ConversationManager::instance->IsConversationPending())
        ShowHUDElementsAnimated();
}

void UIHUD::HandleOverlayDeactivated() {
    if (UIOverlayBase* top = UIManager::instance->GetTop())
        GiveWayTo(top);
    else if (!ConversationManager::instance->IsConversationActive())
        ShowHUDElementsAnimated();
}

void UIHUD::ShowHUDElementsAnimated() {
    SetTopPanelVisibilityAnimated(true, false);
    SetBottomPartVisibilityAnimated(true);
}

void UIHUD::HideHUDElementsAnimated(bool instantCounters) {
    SetTopPanelVisibilityAnimated(false, instantCounters);
    SetBottomPartVisibilityAnimated(false);
}

void UIHUD::HideHUDElementsAnimatedWithoutTopRight() {
    SetGroupShown(_topLeftPanels, false);
    SetGroupShown(_topRightPanels, true);
    SetBottomPartVisibilityAnimated(false);
}

void UIHUD::SetTopPanelVisibilityAnimated(bool visible, bool instantCounters) {
    if (instantCounters)
        DropGroup(_topRightPanels);
    SetGroupShown(_topLeftPanels, visible);
    SetGroupShown(_topRightPanels, visible);
}

void UIHUD::SetBottomPartVisibilityAnimated(bool visible) {
    SetGroupShown(_bottomLeftSide, visible);
    SetGroupShown(_bottomRightSide, visible);
    if (visible)
        SetGroupShown(_leftSidePanels, true);
    else
        DropGroup(_leftSidePanels);
}

}  // namespace game
