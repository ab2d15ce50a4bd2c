#include "game/hud/UIHUD.h"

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
#include "game/hud/EditModePanel.h"
#include "game/hud/OrderButtonIcons.h"
#include "game/hud/UIInventoryBar.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/UINotify.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/flights/FlyAnimationsManager.h"
#include "game/store/bank/BoostCountPanel.h"
#include "game/story/conversation/ConversationManager.h"
#include "game/story/narrative/UINarrativeBar.h"
#include "game/story/quests/windows/UIProgressNotify.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

/// A conversation's frames, the story's bar or a new hero stand where the top of the display would be.
bool IsTopTaken(const UIHUD& display) {
    return ConversationManager::instance->IsConversationActive() || display.NarrativeBar()->IsActive() ||
           UIManager::instance->IsBusyWith(Activity::HeroPresentation);
}

/// Stands in the template of an overlay where coins or gems are spent or earned. While it or a popup over it is open,
/// level, coins and gems stay in view, and the overlay's cross keeps clear of them. Where an overlay has its `own`
/// ones, the display's are hidden, whatever is spent in a popup over it.
class CountersInView : public Component {
public:
    bool Own = false;

    BOOST_DESCRIBE_CLASS(CountersInView, (Component), (Own), (), ())
};
COMPONENT(CountersInView)

HudHiding HidingFor(const UIOverlayBase& overlay) {
    bool areInView = false;
    for (const UIOverlayBase* shown = &overlay; shown; shown = shown->ParentOverlay) {
        const auto* counters = shown->GetNode()->Get<CountersInView>();
        if (counters && counters->Own)
            return HudHiding::All;
        areInView |= counters != nullptr;
    }
    return areInView ? HudHiding::AllButCounters : overlay.HidesOfHud();
}

}  // namespace

COMPONENT(UIHUD)

void UIHUD::Initialize() {
    HudButtons::Initialize();
    UIManager& manager = *UIManager::instance;
    manager.HUD = this;
    manager.OnShowHud.Add(this, &UIHUD::Appear);
    manager.OnHideHud.Add(this, &UIHUD::HideHUDElementsAnimated);
    manager.OnUnhideHud.Add(this, &UIHUD::ShowHUDElementsAnimated);
    manager.OnBringHudBack.Add(this, &UIHUD::ComeBack);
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
    hub.OnGameModeChanged.Add(this, &UIHUD::UpdateEditUi);
    hub.OnObjectStartMoving.Add(this, &UIHUD::UpdateEditPanel);
    hub.OnObjectFinishMoving.Add(this, &UIHUD::UpdateEditPanel);
    InitializeFlights();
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
    countOn(currencies.SoftCurrencyItem, CoinsCountPanel(), Coin);
    countOn(currencies.HardCurrencyItem, BoostCountPanel(), Boost);
    countOn(currencies.ExperienceItem, ExperienceCountPanel(), Exp);
    countOn(currencies.CityRatingItem, CityRatingCountPanel(), CityRating);

    const auto pulse = [button = ButtonLeaderboard()] { return Callback<>(button, [button] { button->Pulse(); }); };
    flights.SetPlace(
        *currencies.LeaderboardScore,
        {.Icon = ButtonLeaderboard()->LeaderboarScoreIcon()->GetNode(), .Expect = pulse, .Trail = CityRating});

    const auto fillBar = [bar = _narrativeBar] {
        bar->OpenBar();
        return Callback<>(bar, [bar] {
            bar->BumpIcon();
            bar->HandleNarrativeProgressReceived();
        });
    };
    flights.SetPlace(
        *currencies.NarrativeCurrency,
        {.Icon = _narrativeBar->Icon()->GetNode(), .Expect = fillBar, .Trail = Narrative, .DoBump = false});

    const auto fillStorage = [bar = InventoryBar()] {
        bar->ReadyForResource();
        return Callback<>(bar, [bar] { bar->HandleResourceArrived(); });
    };
    flights.SetStorage({.Icon = DropPoint(), .Expect = fillStorage});
}

Node* UIHUD::DropPoint() const {
    return InventoryBar()->Icon();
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
    switch (HidingFor(*overlay)) {
        case HudHiding::All: return HideHUDElementsAnimated();
        case HudHiding::AllButCounters:
            // A lesson speaks above the window, so as not to cover what is in it.
            return IsTopTaken(*this) || TutorialManager::instance->Current() ? HideHUDElementsAnimated()
                                                                             : HideHUDElementsAnimatedWithoutTopRight();
        case HudHiding::Bottom:
            // A popup over that overlay may have hidden it.
            SetTopPanelVisibilityAnimated(!IsTopTaken(*this));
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
    mode == GameMode::Game ? SubscribeGameButtons() : UnsubscribeGameButtons();
    _editModeLabel->SetActive(isEditing);
    SetMultipleEditPanelVisibilityAnimated(mode == GameMode::MultipleEdit);
    SetTopPanelVisibilityAnimated(!isEditing);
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

void UIHUD::SetMultipleEditPanelVisibilityAnimated(bool visible) {
    _editModeCloseButton->SetVisibility(visible);
    SetGroupShown(_multipleEditModePanels, visible);
}

}  // namespace game
