#include "game/hud/HudButtons.h"

#include "engine/motion/NodeTweens.h"
#include "game/community/LeaderboardManager.h"
#include "game/community/MailManager.h"
#include "game/community/friends/UIWindowFriends.h"
#include "game/community/leaderboards/LeaderboardButton.h"
#include "game/community/leaderboards/UIWindowLeaderboard.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Shop.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/LevelManager.h"
#include "game/economy/counters/CountPanels.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/economy/rewards/UIWindowNextLevelReward.h"
#include "game/economy/storage/UIWindowInventory.h"
#include "game/fair/FairManager.h"
#include "game/farm/SceneManager.h"
#include "game/farm/shop/PseudoQuestManager.h"
#include "game/farm/shop/UIWindowShop2.h"
#include "game/farm/shop/UnlockManager.h"
#include "game/hud/ButtonPresentation.h"
#include "game/hud/OrderButtonIcons.h"
#include "game/interface/Fades.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/UINotify.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/orders/board/BoardRequestsManager.h"
#include "game/orders/trucks/SalesTruckManager.h"
#include "game/people/workers/WorkersManager.h"
#include "game/settings/portraits/ProfilePortraitsManager.h"
#include "game/settings/portraits/UIWindowPortraitChange.h"
#include "game/settings/window/UIWindowSettings.h"
#include "game/store/SubscriptionManager.h"
#include "game/store/bank/BoostCountPanel.h"
#include "game/store/bank/SubscriptionElement.h"
#include "game/story/conversation/ConversationManager.h"
#include "game/story/quests/DailyQuests.h"
#include "game/story/quests/QuestManager.h"
#include "game/story/quests/QuestPresentation.h"
#include "game/story/quests/windows/UIProgressNotify.h"
#include "game/tutorial/LessonNames.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

// What buttons do

template <class Window>
void Open() {
    UIManager::instance->EnqueueWindow<Window>(PrevWindow::MainScreen);
}

void ShowNextLevelReward() {
    // A tap beside the bank closes only that. Behind the windows below it, this one would wait, and come unasked.
    if (UIManager::instance->IsTopPopup() || UIManager::instance->IsTopWindow())
        return;
    LevelManager& levels = *LevelManager::instance;
    if (const Ref window = UIManager::instance->EnqueueWindow<UIWindowNextLevelReward>(PrevWindow::MainScreen))
        window->SetContent(levels.GetRewardForLevel(levels.CurrentLevel() + 1));
}

void OpenFair() {
    FairManager::instance->RefreshServerTime();
    FairManager::instance->OpenSchedule();
}

// When they show

bool IsFreeToPlay() {
    const TutorialManager& tutorials = *TutorialManager::instance;
    return tutorials.IsTutorialCompleted() && tutorials.IsInactiveOrCompleted(Lessons::SecondOrder);
}

bool MayEdit() {
    return SceneManager::instance->CurrentGameMode() == GameMode::Game && IsFreeToPlay();
}

bool ShowsPortrait() {
    return ProfilePortraitsManager::instance->IsPortraitEnabled() && IsFreeToPlay();
}

bool HasJournal() {
    const TutorialManager& tutorials = *TutorialManager::instance;
    return QuestManager::instance->JournalActivated() &&
           (tutorials.IsTutorialCompleted() || tutorials.IsActive(Lessons::Journal));
}

/// The mail opens with its lesson, or with a contest's prize that comes before that.
bool HasMail() {
    return TutorialManager::instance->IsActiveOrCompleted(Lessons::Mail) || MailManager::instance->HasEverHadMail();
}

bool HasLeaderboard() {
    return LeaderboardManager::instance->LeaderboardInProgress() &&
           LeaderboardManager::instance->LeaderboardIsAvailable();
}

// What their badges say

struct Badge {
    NotifyType Type;
    int Amount = UINotify::NoAmount;
};

std::optional<Badge> Mark(NotifyType type, bool isDue) {
    return isDue ? std::optional(Badge{type}) : std::nullopt;
}

std::optional<Badge> Number(NotifyType type, int amount) {
    return amount > 0 ? std::optional(Badge{type, amount}) : std::nullopt;
}

std::optional<Badge> TrucksBadge() {
    const SalesTruckManager& trucks = *SalesTruckManager::instance;
    if (trucks.HaveRewardAny())
        return Badge{NotifyType::HUDSaleRequests, trucks.FullBoxesAmount()};
    return Mark(NotifyType::HUDSaleRequests, trucks.CanFillOneBox());
}

std::optional<Badge> JournalBadge(bool isMarked) {
    const QuestManager& quests = *QuestManager::instance;
    if (isMarked || quests.NewQuestsCount() > 0)
        return Badge{NotifyType::JournalNew};
    return Number(NotifyType::JournalAvailable, static_cast<int>(quests.GetJournalQuests().size()));
}

int TicketsForTheFair() {
    const bool isOpen = FairManager::instance->IsFairUnlocked();
    return isOpen ? InventoryManager::instance->Count(*DB::CurrencySettings().FairTicketItem) : 0;
}

int NewShopItems() {
    std::vector<const cfg::ShopItem*> goods;
    for (const cfg::ShopItem& good : DB::instance->GameData.GetShopItems())
        goods.push_back(&good);
    return UnlockManager::instance->GetNewItemsCount(goods);
}

bool HasNewsInTheBank() {
    return SubscriptionManager::instance->HasRewardToCollect() ||
           !UnlockManager::instance->IsUnlocked(SubscriptionElement::FirstShownUnlockKey) ||
           !RewardManager::instance->GetAvailableOptions(false).empty();
}

ButtonPresentation& PresentationOf(const UIButton* button) {
    return *Ref(button->GetNode()->Get<ButtonPresentation>());
}

}  // namespace

std::vector<HudButtons::ButtonRule> HudButtons::ButtonRules() {
    const auto openJournal = [this] {
        QuestManager::instance->Presentation().OpenJournal(std::exchange(_targetQuest, nullptr));
    };
    // clang-format off
    return {
        {_buttonExp,        ShowNextLevelReward},
        {_buttonStorage,    Open<UIWindowInventory>},
        {_buttonSettings,   Open<UIWindowSettings>,                                  IsFreeToPlay},
        {_buttonPortrait,   Open<UIWindowPortraitChange>,                            ShowsPortrait},
        {_buttonShop,       Open<UIWindowShop2>},
        {_buttonRequests,   [] { BoardRequestsManager::instance->ShowRequestList(); }},
        {_buttonWorkers,    [] { WorkersManager::instance->OpenWorkerAccounting(); }},
        {_buttonFriends,    Open<UIWindowFriends>,                                   HasMail},
        {_buttonJournal,    openJournal,                                             HasJournal},
        {_buttonMail,       [] { MailManager::instance->OpenMail(); },               HasMail},
        {_buttonLeaderboard, Open<UIWindowLeaderboard>,                              HasLeaderboard},
        {_buttonMinigame,   OpenFair,
                            [] { return FairManager::instance->IsFairUnlocked(); }},
        {_buttonDailyQuest, [] { QuestManager::instance->Presentation().OpenDailyQuest(); },
                            [] { return QuestManager::instance->Daily().DailyQuest() != nullptr; }},
        {_buttonSales,      [] { SalesTruckManager::instance->HandleSalesTruckClicked(); },
                            [] { return !SalesTruckManager::instance->IsSalesTruckLocked(); }},
        {_editModeButton,   [] { SceneManager::instance->SetGameMode(GameMode::MultipleEdit); }, MayEdit},
    };
    // clang-format on
}

LeaderboardButton* HudButtons::ButtonLeaderboard() const {
    return _buttonLeaderboard;
}

void HudButtons::UpdateBadges() {
    using enum NotifyType;
    const std::pair<UINotify*, std::optional<Badge>> badges[] = {
        {RequestsNotify, Number(HUDRequests, BoardRequestsManager::instance->GetCompletableRequestsCount())},
        {BigRequestNotify, TrucksBadge()},
        {_minigameNotify, Number(FairTickets, TicketsForTheFair())},
        {ShopNotify, Number(ShopNew, NewShopItems())},
        {_journalNotify, JournalBadge(PseudoQuestManager::instance->ShowNewQuestsNotify())},
        {_dailyNotify, Mark(JournalNew, QuestManager::instance->Daily().HasDailyQuestNews())},
        {_mailNotify, Mark(RedSmall, MailManager::instance->HasNewMessages())},
        {_boostNotify, Mark(RedSmall, HasNewsInTheBank())},
    };
    for (const auto& [notify, badge] : badges) {
        if (badge)
            notify->Show(badge->Type, badge->Amount);
        else
            notify->Hide();
    }
    _journalProgressNotify->StartBumbAnim(QuestManager::instance->NewQuestsCount() > 0);
    _dailyProgressNotify->StartBumbAnim(QuestManager::instance->Daily().HasDailyQuestNews());
    _requestMarkers->UpdateRequestsCount();
    _bigRequestAnimItem->UpdateState(false);
}

void HudButtons::Initialize() {
    HudPanels::Initialize();
    for (ButtonRule& rule : ButtonRules()) {
        rule.Button->OnClick.Add(this, [this, click = std::move(rule.Click)] {
            if (_gameButtonsSubscribed)
                click();
        });
    }
    _editModeCloseButton->OnClick.Add(this, [this] {
        if (_editButtonsSubscribed)
            SceneManager::instance->SetGameMode(GameMode::Game);
    });

    UIManager& manager = *UIManager::instance;
    manager.OnHudButtonsChanged.Add(this, &HudButtons::UpdateButtonsVisibility);
    manager.OnSwitchHudButtons.Add(this,
                                   [this](bool areOn) { areOn ? SubscribeAllButtons() : UnSubscribeAllButtons(); });
    TutorialManager::instance->OnShowHUDGroup.Add(this, &HudButtons::ShowHUDGroup);
    TutorialManager::instance->OnEnableAllElements.Add(this, &HudButtons::EnableAllElements);
    _journalProgressNotify->OnShine.Add(this,
                                        [this](bool isOn) { isOn ? ShowJournalShineVFX() : HideJournalShineVFX(); });

    EventAggregator& hub = *EventAggregator::instance;
    hub.OnPortraitStatusChanged.Add(this, &HudButtons::UpdateButtonsVisibility);
    hub.OnNewMail.Add(this, &HudButtons::UpdateButtonsVisibility);
    LeaderboardManager::instance->OnStarted.Add(this, &HudButtons::UpdateButtonsVisibility);
    LeaderboardManager::instance->OnEnded.Add(this, &HudButtons::UpdateButtonsVisibility);
    hub.OnSalesTruckArrived.Add(
        this, [this](int, TruckArrivedType how) { _bigRequestAnimItem->UpdateState(how == TruckArrivedType::Free); });
    const auto updateBadgesOn = [this](auto&... news) { (news.Add(this, &HudButtons::UpdateBadgesSoon), ...); };
    updateBadgesOn(hub.OnSecondTick, hub.OnInventoryItemsChanged, hub.OnLevelUp, hub.OnUnlocked,
                   hub.OnSomeOverlayDeactivated, hub.OnShopItemShow, hub.OnObjectFinishBuilding,
                   hub.OnNewSceneObjectViewCreated, hub.OnSalesFillBox, hub.OnSalesTruckSent, hub.OnSalesRewardReceived,
                   hub.OnSalesTruckArrived, hub.OnNewQuest, hub.OnQuestEnded, hub.OnGoalCompleted,
                   hub.OnSubscriptionStatusChanged, hub.OnFreeOptionRedeemed, hub.OnMailLoad, hub.OnNewMail,
                   hub.OnNewBoardRequest);
}

/// One harvest is a dozen changes, and the badges are looked at once for all of them.
void HudButtons::UpdateBadgesSoon() {
    if (!_badgeUpdate.IsPending() && IsVisible())
        _badgeUpdate = NextFrameCall(this, [this] { UpdateBadges(); });
}

void HudButtons::UpdateButtonsVisibility() {
    for (const ButtonRule& rule : ButtonRules()) {
        Node* button = rule.Button->GetNode();
        const auto* presentation = button->Get<ButtonPresentation>();
        const bool isHeldBack = std::ranges::count(_withheld, button) || (presentation && presentation->HidesButton());
        button->SetActive(!isHeldBack && (!rule.IsVisible || rule.IsVisible()));
    }
}

std::vector<Node*> HudButtons::LessonElements() {
    std::vector<Node*> nodes{ExperienceCountPanel()->GetNode(), CityRatingCountPanel()->GetNode(),
                             CoinsCountPanel()->GetNode(), BoostCountPanel()->GetNode(),
                             _editModeCloseButton->GetNode()};
    for (const ButtonRule& rule : ButtonRules()) {
        if (rule.Button != _buttonExp)  // comes and goes with its counter
            nodes.push_back(rule.Button->GetNode());
    }
    return nodes;
}

void HudButtons::ShowHUDGroup(HUDGroups group) {
    using enum HUDGroups;
    const std::pair<const Component*, HUDGroups> elements[] = {
        {ExperienceCountPanel(), HUDGroupBase}, {CoinsCountPanel(), HUDGroupBase}, {BoostCountPanel(), HUDGroupBase},
        {_buttonStorage, HUDGroupBase},         {_buttonShop, HUDGroupShop},       {_buttonRequests, HUDGroupShop},
        {_buttonJournal, HUDGroupJournal},      {_buttonWorkers, HUDGroupJournal}};
    std::vector<Node*> shown;
    for (const auto& [element, firstGroup] : elements) {
        if (firstGroup <= group)
            shown.push_back(element->GetNode());
    }
    EnableElementsExclusive(shown);
}

void HudButtons::EnableElementsExclusive(std::span<Node* const> group) {
    _withheld.clear();
    for (Node* element : LessonElements()) {
        element->SetActive(std::ranges::count(group, element) > 0);
        if (!element->IsActive())
            _withheld.push_back(element);
    }
    if (!ConversationManager::instance->IsConversationPending() && !UIManager::instance->GetTop())
        ShowHUDElementsAnimated();
}

void HudButtons::EnableAllElements() {
    EnableElementsExclusive(LessonElements());
    UpdateButtonsVisibility();
}

void HudButtons::SetQuestTarget(Ref<QuestItemBase> quest) {
    _targetQuest = std::move(quest);
}

// Introducing buttons

void HudButtons::PresentJournal() {
    PresentationOf(_buttonJournal).Present(GetNode());
}

void HudButtons::PresentDaily() {
    PresentationOf(_buttonDailyQuest).Present(GetNode());
}

void HudButtons::ShowJournalShineVFX() {
    PresentationOf(_buttonJournal).ShowShine();
}

void HudButtons::HideJournalShineVFX() {
    PresentationOf(_buttonJournal).HideShine();
}

void HudButtons::HideDailyShineVFX() {
    PresentationOf(_buttonDailyQuest).HideShine();
}

// Without a caller

void HudButtons::SetButtonVisibilityAnimated(UIButton* button, bool visible) {
    StopTweens(button->GetNode());
    TweenScale(this, button->GetNode(), visible ? 1.0f : 0.0f, 0.25f).With(visible ? Ease::OutBack : Ease::InQuad);
}

void HudButtons::DropButtonImmediately(UIButton* button) {
    StopTweens(button->GetNode());
    button->GetNode()->SetLocalScale(Vec3(0));
}

void HudButtons::SetTopLeftVisibilityFadeAnimated(bool visible) {
    _settingsFade.Stop();
    if (visible)
        SetOpacity(_buttonSettings->GetNode(), 0);
    _settingsFade = Fade(this, _buttonSettings->GetNode(), visible ? 1 : 0, 1);
}

}  // namespace game
