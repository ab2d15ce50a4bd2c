// How the heads-up display comes and goes.

#include "game/hud/UIHUD.h"

#include "engine/motion/NodeTweens.h"
#include "engine/motion/clips/Animator.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/paint/Image.h"
#include "game/community/leaderboards/LeaderboardButton.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Items.h"
#include "game/core/EventAggregator.h"
#include "game/economy/counters/CountPanels.h"
#include "game/farm/SceneManager.h"
#include "game/hud/ButtonPresentation.h"
#include "game/hud/EditModePanel.h"
#include "game/hud/OrderButtonIcons.h"
#include "game/hud/UIInventoryBar.h"
#include "game/interface/Fades.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/UINotify.h"
#include "game/interface/controls/bars/ProgressBar.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/flights/FlyAnimationsManager.h"
#include "game/store/bank/BoostCountPanel.h"
#include "game/story/conversation/ConversationManager.h"
#include "game/story/narrative/UINarrativeBar.h"
#include "game/story/quests/windows/UIProgressNotify.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

void SetGroupShown(std::span<const Ref<Animator>> group, bool isShown) {
    for (Animator* panel : group)
        panel->SetBool("Show", isShown);
}

void DropGroup(std::span<const Ref<Animator>> group) {
    for (Animator* panel : group)
        panel->SetTrigger("Drop");
    SetGroupShown(group, false);
}

/// By a conversation's frames, the story's bar or a new hero.
bool IsTopTaken(const UIHUD& display) {
    return ConversationManager::instance->IsConversationActive() || display.NarrativeBar()->IsActive() ||
           UIManager::instance->IsBusyWith(Activity::HeroPresentation);
}

ButtonPresentation& PresentationOf(const UIButton* button) {
    return *Ref(button->GetNode()->Get<ButtonPresentation>());
}

}  // namespace

COMPONENT(UIHUD)

void UIHUD::Initialize() {
    UIBase::Initialize();
    UIManager& manager = *UIManager::instance;
    manager.HUD = this;
    manager.OnShowHud.Add(this, &UIHUD::Appear);
    manager.OnHideHud.Add(this, [this] { HideHUDElementsAnimated(false); });
    manager.OnUnhideHud.Add(this, &UIHUD::ShowHUDElementsAnimated);
    manager.OnBringHudBack.Add(this, &UIHUD::ComeBack);
    manager.OnHudButtonsChanged.Add(this, &UIHUD::UpdateButtonsVisibility);
    manager.OnSwitchHudButtons.Add(this,
                                   [this](bool areOn) { areOn ? SubscribeAllButtons() : UnSubscribeAllButtons(); });
    manager.OnPutCountersInFront.Add(this, &UIHUD::SetCurrencyPanelsVisibilityByHider);

    EventAggregator& hub = *EventAggregator::instance;
    hub.OnUiInitialized.Add(this, [this] { SetVisibility(false); });
    hub.OnActivateOverlay.Add(this, &UIHUD::GiveWayTo);
    hub.OnSomeOverlayDeactivated.Add(this, &UIHUD::ComeBack);
    const auto followLesson = [this] {
        if (UIOverlayBase* top = UIManager::instance->GetTop())
            GiveWayTo(top);
    };
    hub.OnTutorialSequenceStart.Add(this, followLesson);
    hub.OnTutorialStop.Add(this, followLesson);
    TutorialManager::instance->OnShowHUDGroup.Add(this, &UIHUD::ShowHUDGroup);
    TutorialManager::instance->OnEnableAllElements.Add(this, &UIHUD::EnableAllElements);
    _journalProgressNotify->OnShine.Add(this,
                                        [this](bool isOn) { isOn ? ShowJournalShineVFX() : HideJournalShineVFX(); });
    hub.OnGameModeChanged.Add(this, &UIHUD::UpdateEditUi);
    hub.OnObjectStartMoving.Add(this, &UIHUD::UpdateEditPanel);
    hub.OnObjectFinishMoving.Add(this, &UIHUD::UpdateEditPanel);
    InitializeFlights();
    InitializeButtons();
}

void UIHUD::InitializeFlights() {
    using enum FlyItemIcon::TrailType;
    FlyAnimationsManager& flights = *FlyAnimationsManager::instance;
    const cfg::CurrencySettings& currencies = DB::CurrencySettings();

    const auto countOn = [&](const cfg::Item* currency, CountPanel* panel, FlyItemIcon::TrailType trail) {
        flights.SetPlace(*currency, {.Icon = panel->Icon()->GetNode(),
                                     .Expect = [panel] { return panel->ExpectFlight(); },
                                     .Trail = trail,
                                     .DoBump = trail != Exp});
    };
    countOn(currencies.SoftCurrencyItem, _coinsCountPanel, Coin);
    countOn(currencies.HardCurrencyItem, _boostCountPanel, Boost);
    countOn(currencies.ExperienceItem, _experienceCountPanel, Exp);
    countOn(currencies.CityRatingItem, _cityRatingCountPanel, CityRating);

    const auto pulse = [button = _buttonLeaderboard] { return Callback<>(button, [button] { button->Pulse(); }); };
    flights.SetPlace(
        *currencies.LeaderboardScore,
        {.Icon = _buttonLeaderboard->LeaderboarScoreIcon()->GetNode(), .Expect = pulse, .Trail = CityRating});

    const auto fillBar = [bar = _narrativeBar] {
        bar->OpenBar(true);
        return Callback<>(bar, [bar] {
            bar->BumpIcon();
            bar->HandleNarrativeProgressReceived();
        });
    };
    flights.SetPlace(
        *currencies.NarrativeCurrency,
        {.Icon = _narrativeBar->Icon()->GetNode(), .Expect = fillBar, .Trail = Narrative, .DoBump = false});

    const auto fillStorage = [bar = _inventoryBar] {
        bar->ReadyForResource();
        return Callback<>(bar, [bar] { bar->HandleResourceArrived(); });
    };
    flights.SetStorage({.Icon = DropPoint(), .Expect = fillStorage});
}

Node* UIHUD::DropPoint() const {
    return _inventoryBar->Icon();
}

// Giving way

void UIHUD::Appear() {
    SetVisibility(true);
    UpdateButtonsVisibility();
    UpdateBadges();
    if (!ConversationManager::instance->IsConversationActive())
        ShowHUDElementsAnimated();
}

void UIHUD::GiveWayTo(UIOverlayBase* overlay) {
    switch (overlay->HidesOfHud()) {
        case HudHiding::All: return HideHUDElementsAnimated(false);
        case HudHiding::AllButCounters:
            // A lesson speaks above the window, so as not to cover what is in it.
            return IsTopTaken(*this) || TutorialManager::instance->Current() ? HideHUDElementsAnimated(false)
                                                                             : HideHUDElementsAnimatedWithoutTopRight();
        case HudHiding::Bottom:
            // A popup over that overlay may have hidden it.
            SetTopPanelVisibilityAnimated(!IsTopTaken(*this), false);
            return SetBottomPartVisibilityAnimated(false);
        case HudHiding::Nothing: return;
    }
}

void UIHUD::ComeBack() {
    if (UIOverlayBase* top = UIManager::instance->GetTop())
        GiveWayTo(top);
    else if (!IsTopTaken(*this))
        UpdateEditUi(SceneManager::instance->CurrentGameMode());  // the shop closes into the placing of a building
}

void UIHUD::UpdateEditUi(GameMode mode) {
    const bool isEditing = mode == GameMode::SingleEdit || mode == GameMode::MultipleEdit;
    _gameButtonsSubscribed = mode == GameMode::Game;
    _editModeLabel->SetActive(isEditing);
    SetMultipleEditPanelVisibilityAnimated(mode == GameMode::MultipleEdit);
    SetTopPanelVisibilityAnimated(!isEditing, false);
    SetBottomPartVisibilityAnimated(mode == GameMode::Game);
    UpdateButtonsVisibility();
    UpdateEditPanel();
}

void UIHUD::UpdateEditPanel() {
    // What has just been put down still counts as carried while the hub tells of it.
    NextFrameCall(this, [this] {
        const GameMode mode = SceneManager::instance->CurrentGameMode();
        const bool waitsForAPick = mode == GameMode::MultipleEdit && !EditModePanel::GetCurrentMovingObject();
        _editModePanel->SetVisibility(mode != GameMode::Game && !waitsForAPick, mode);
    });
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
    SetTopLeftVisibilityAnimated(false);
    SetTopRightVisibilityAnimated(true);
    SetBottomPartVisibilityAnimated(false);
}

void UIHUD::SetTopPanelVisibilityAnimated(bool visible, bool instantCounters) {
    if (TutorialManager::instance->HudTopPanelLocked)
        return;
    if (instantCounters)
        DisableCounters();
    SetTopLeftVisibilityAnimated(visible);
    SetTopRightVisibilityAnimated(visible);
}

void UIHUD::SetBottomPartVisibilityAnimated(bool visible) {
    SetBottomLeftVisibilityAnimated(visible);
    SetBottomRightVisibilityAnimated(visible);
    for (const PanelGroup* side : {&_leftSidePanels, &_rightSidePanels}) {
        if (visible)
            SetGroupShown(*side, true);
        else
            DropGroup(*side);
    }
}

void UIHUD::SetLeftPanelVisibilityAnimated(bool visible) {
    SetGroupShown(_leftSidePanels, visible);
}

void UIHUD::SetRightPanelVisibilityAnimated(bool visible) {
    SetGroupShown(_rightSidePanels, visible);
}

void UIHUD::SetTopLeftVisibilityAnimated(bool visible) {
    SetGroupShown(_topLeftPanels, visible);
    _inventoryBar->SetShownWithHud(visible);
}

void UIHUD::SetTopRightVisibilityAnimated(bool visible) {
    SetGroupShown(_topRightPanels, visible);
}

void UIHUD::SetBottomLeftVisibilityAnimated(bool visible) {
    SetGroupShown(_bottomLeftSide, visible);
}

void UIHUD::SetBottomRightVisibilityAnimated(bool visible) {
    SetGroupShown(_bottomRightSide, visible);
}

void UIHUD::SetMultipleEditPanelVisibilityAnimated(bool visible) {
    _editModeCloseButton->SetVisibility(visible);
    SetGroupShown(_multipleEditModePanels, visible);
}

void UIHUD::SetButtonVisibilityAnimated(UIButton* button, bool visible) {
    StopTweens(button->GetNode());
    TweenScale(this, button->GetNode(), visible ? 1.0f : 0.0f, 0.25f).With(visible ? Ease::OutBack : Ease::InQuad);
}

void UIHUD::DropButtonImmediately(UIButton* button) {
    StopTweens(button->GetNode());
    button->GetNode()->SetLocalScale(Vec3(0));
}

void UIHUD::SetTopLeftVisibilityFadeAnimated(bool visible) {
    _settingsFade.Stop();
    if (visible)
        SetOpacity(_buttonSettings->GetNode(), 0);
    _settingsFade = Fade(this, _buttonSettings->GetNode(), visible ? 1 : 0, 1);
}

void UIHUD::DropBottomPanelImmediately() {
    DisableBottomPanel();
    SetBottomPartVisibilityAnimated(false);
}

void UIHUD::DisableBottomPanel() {
    DropGroup(_bottomLeftSide);
    DropGroup(_bottomRightSide);
}

void UIHUD::DisableTopPanel() {
    DropGroup(_topLeftPanels);
    _inventoryBar->SetShownWithHud(false);
    DisableCounters();
}

void UIHUD::DisableCounters() {
    DropGroup(_topRightPanels);
}

void UIHUD::SetCurrencyPanelsVisibilityByHider(bool visible) {
    _currencyElementsGroup->SortingLayer = visible ? CanvasLayer::Popup : CanvasLayer::Default;
}

// Presentations

void UIHUD::PresentJournal() {
    PresentationOf(_buttonJournal).Present(GetNode());
}

void UIHUD::PresentDaily() {
    PresentationOf(_buttonDailyQuest).Present(GetNode());
}

void UIHUD::ShowJournalShineVFX() {
    PresentationOf(_buttonJournal).ShowShine();
}

void UIHUD::HideJournalShineVFX() {
    PresentationOf(_buttonJournal).HideShine();
}

void UIHUD::HideDailyShineVFX() {
    PresentationOf(_buttonDailyQuest).HideShine();
}

}  // namespace game
