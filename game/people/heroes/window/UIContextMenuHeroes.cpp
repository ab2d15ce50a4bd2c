#include "game/people/heroes/window/UIContextMenuHeroes.h"

#include <algorithm>

#include "engine/scene/ComponentClass.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/layout/LineLayout.h"
#include "engine/ui/scroll/ScrollView.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Heroes.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/economy/items/FarmMixInfoSlot.h"
#include "game/economy/items/UITooltipReward.h"
#include "game/economy/spending/MissingItems.h"
#include "game/farm/hints/UIPanelUpgradeBuilding.h"
#include "game/interface/ShowCopies.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/display/RoomWithinDisplay.h"
#include "game/interface/display/UIHelper.h"
#include "game/interface/orbs/UIWorldAttachable.h"
#include "game/interface/overlays/WindowsRootController.h"
#include "game/people/CharacterManager.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/people/heroes/IHeroTarget.h"
#include "game/people/heroes/window/HeroTaskPopups.h"
#include "game/people/heroes/window/UIHeroListItem.h"

namespace game {
namespace {

constexpr float ScreenMargin = 16;

/// Moves something that is anchored at its parent's middle sideways, but never beyond that one's sides.
void SlideTo(const Component& thing, float x) {
    LayOutNow(thing.GetNode());
    RectFrame& frame = RectFrame::Of(&thing);
    const float room = RectFrame::Of(thing.GetNode()->Parent()).Width() - frame.Width();
    const float play = std::max(room / 2 - ScreenMargin, 0.0f);
    frame.SetAnchoredPosition({std::clamp(x, -play, play), frame.AnchoredPosition().y});
}

/// Stands a bubble on a point of its parent, but never beyond that one's sides, nor over the counters.
void StandBubble(const Component& bubble, Vec2 point) {
    SlideTo(bubble, point.x);
    RectFrame& frame = RectFrame::Of(&bubble);
    const float highest = RoomWithinDisplay().Max.y - frame.Height();
    frame.SetAnchoredPosition({frame.AnchoredPosition().x, std::min(point.y, highest)});
}

}  // namespace

COMPONENT(UIContextMenuHeroes)

void UIContextMenuHeroes::Initialize() {
    AdditionalBackgrounds = {_layoutGroup->GetNode(), _taskPopup->GetNode(), _heroTaskPopup->GetNode(), _upgradeFrame,
                             _closeButton->GetNode()};
    UIContextMenuBase::Initialize();
    IsIgnoreDefaultBackground = true;
    _heroTaskPopup->OnCloseClick.Add(this, &UIContextMenuHeroes::CancelTask);
    _closeButton->OnClick.Add(this, &UIContextMenuHeroes::Close);
}

void UIContextMenuHeroes::Opened() {
    EventAggregator& hub = *EventAggregator::instance;
    const auto follow = [this] { UpdateTooltipPosition(); };
    hub.OnCameraPositionChanged.Add(WhileOpen(), follow);
    hub.OnCameraLookAt.Add(WhileOpen(), follow);
    hub.OnCameraForceZoom.Add(WhileOpen(), follow);
    hub.OnInventoryItemsChanged.Add(WhileOpen(), [this] {
        if (_selected && _currentTarget)
            _selected->UpdateCost(_currentTarget->Cost());
    });
    UpdateTooltipPosition();
    ArrangeScreen();
    if (_mode == Mode::Job)
        SoundEngine::PlaySound("window_open");
}

void UIContextMenuHeroes::FrameUpdate(float /*deltaTime*/) {
    // A window doesn't wait until experience has arrived.
    const bool holdsUpWindow = _mode == Mode::Experience && UIManager::instance->QueueCount() > 0;
    if (IsShowing() && (holdsUpWindow || (_mode == Mode::Job && !_currentTarget)))
        Close();
}

/// Whoever finishes his job meanwhile has time for this one.
void UIContextMenuHeroes::PerSecondUpdate(float /*deltaTime*/) {
    if (!_currentTarget)
        return;
    for (UIHeroListItem* card : _cards)
        UpdateAvailability(*card);
}

HudHiding UIContextMenuHeroes::HidesOfHud() const {
    if (!IsIgnoreDefaultBackground)
        return HudHiding::All;
    return _mode == Mode::Job ? HudHiding::Bottom : HudHiding::Nothing;
}

void UIContextMenuHeroes::Close() {
    // A menu that still waits for its turn hears of no closing.
    EndMode();
    UIContextMenuBase::Close();
}

void UIContextMenuHeroes::HandleDeactivationStarted() {
    EndMode();
    UIContextMenuBase::HandleDeactivationStarted();
}

void UIContextMenuHeroes::BeginMode(Mode mode) {
    EndMode();
    _mode = mode;
    const bool leavesFarmFree = mode == Mode::Experience;
    CanBeClosed = mode != Mode::NewHero;
    BlocksClicks = !leavesFarmFree;
    IsIgnoreMissClick = IsCameraFree = leavesFarmFree;
    _strip->BlocksPointer = mode == Mode::Job;
    _closeButton->Show(mode == Mode::Job);
    for (UIHeroBubble* bubble : std::initializer_list<UIHeroBubble*>{_targetTooltip, _taskPopup, _heroTaskPopup})
        bubble->Toggle(false, true);
    _cleanEventTooltip->Hide();
    ArrangeScreen();
}

/// The window manager does this only as a menu opens, and this one may change while it is open.
void UIContextMenuHeroes::ArrangeScreen() {
    if (!IsShowing())
        return;
    SetCameraLock(!IsCameraFree);
    if (!IsIgnoreDefaultBackground)
        UIManager::instance->WindowsRoot->SetBlurActive(true);
    UIManager::instance->OnBringHudBack.Raise();
}

void UIContextMenuHeroes::EndMode() {
    if (_showing)
        FinishTweens(_showing.Get());
    _showing = nullptr;
    _selected = nullptr;
    if (IHeroTarget* target = std::exchange(_currentTarget, nullptr))
        target->SelectAsTarget(false);
    _upgradeFrame->SetActive(false);
    if (!std::exchange(IsIgnoreDefaultBackground, true) && !UIManager::instance->GetTopWithBlur())
        UIManager::instance->WindowsRoot->SetBlurActive(false);
}

// The strip

void UIContextMenuHeroes::FillList(const std::vector<std::string>& heroes) {
    _cards = ShowCopies(*_itemPrototype, *_layoutGroup->GetNode(), heroes.size());
    for (size_t i = 0; i < heroes.size(); ++i) {
        const cfg::Hero& hero = DB::instance->GameData.GetHero(heroes[i]);
        _cards[i]->SetContent(*this, hero);
        UpdateAvailability(*_cards[i]);
    }
    ResizeBack(_cards.size(), true);
    _scroll->SetScrolled(Vec2(0));
}

void UIContextMenuHeroes::ResizeBack(size_t itemCount, bool instant) {
    const bool scrolls = std::cmp_greater_equal(itemCount, _scrollMin);
    _scroll->DragEnabled = _scroll->Elastic = scrolls;
    const float cards = CardStep() * static_cast<float>(itemCount) - _layoutGroup->Spacing();
    const float width = scrolls ? 2 * RectFrame::Of(this).Width() : cards + 2 * _scrollBackPadding;
    SlideTo(*_closeButton, width / 2);
    RectFrame& back = RectFrame::Of(_scrollBack);
    if (instant)
        return back.SetWidth(width);
    Tween(OwnerIn(_showing), back.Width(), width,
          static_cast<float>(DB::HeroesSettings().NewHeroBackResizeTime.count()),
          [&back](float now) { back.SetWidth(now); });
}

float UIContextMenuHeroes::CardStep() const {
    return RectFrame::Of(_itemPrototype).Width() + _layoutGroup->Spacing();
}

void UIContextMenuHeroes::UpdateAvailability(UIHeroListItem& card) const {
    if (!_currentTarget)
        return card.SetAvailable(true, true);
    CharacterManager& characters = *CharacterManager::instance;
    const FarmCharacter& hero = *characters.GetCharacter(card.CharacterId());
    card.SetAvailable(CharacterManager::HasSkillFor(*hero.HeroData, *_currentTarget),
                      characters.HasTimeFor(hero, *_currentTarget));
}

// The job's place

void UIContextMenuHeroes::SetContent(Ref<IHeroTarget> target, bool showTooltip) {
    BeginMode(Mode::Job);
    _currentTarget = target;
    target->SelectAsTarget(true);
    FillList(CharacterManager::instance->Heroes());

    if (const cfg::HeroSpecialization* asked = target->AskedHelp()) {
        _heroTaskPopup->SetTarget(*target, *asked);
        _heroTaskPopup->Toggle(true, false);
    } else if (target->GetJobType() == JobType::CleanEvent) {
        _cleanEventTooltip->SetContent(target->Reward(), "x");
        _cleanEventTooltip->SetLocales(target->Label(), target->Description());
        _cleanEventTooltip->SetVisibility(true);
    } else if (showTooltip) {
        _title->SetTerm(target->Label());
        _description->SetTerm(target->Description());
        _targetTooltip->Toggle(true, false);
    }
    UpdateTooltipPosition();
}

void UIContextMenuHeroes::SetUpgradeContent(int currentLevel, float upgradeTime, const cfg::SceneObject& currentSo,
                                            const cfg::SceneObject& nextSo) {
    const std::vector<ItemPileState> cost = _currentTarget->Cost();
    _upgradeBuildingPanel->SetContent(currentLevel, upgradeTime, currentSo, nextSo);
    ShowCopies(*_upgradeCostProto, *_upgradeCostProto->GetNode()->Parent(), cost);
    _upgradeCostProto->GetNode()->Parent()->SetActive(!cost.empty());
    _upgradeFrame->SetActive(true);
    _targetTooltip->Toggle(false, true);
    IsIgnoreDefaultBackground = false;
    ArrangeScreen();
}

Node* UIContextMenuHeroes::JobDescription() const {
    if (_upgradeFrame->IsActive())
        return _upgradeFrame;
    return _currentTarget && _currentTarget->AskedHelp() ? _heroTaskPopup->GetNode() : _targetTooltip->GetNode();
}

void UIContextMenuHeroes::UpdateTooltipPosition() {
    const Node* anchor = _currentTarget ? _currentTarget->OrbAnchor() : nullptr;
    const std::optional<Vec2> point =
        anchor ? UIWorldAttachable::WorldToScreenPosition(anchor->Position()) : std::nullopt;
    if (!point)
        return;
    for (const UIBase* bubble : std::initializer_list<UIBase*>{_targetTooltip, _heroTaskPopup, _cleanEventTooltip})
        StandBubble(*bubble, *point);
}

void UIContextMenuHeroes::CancelTask() {
    if (_currentTarget)
        _currentTarget->CancelTask();
    Close();
}

// Sending a hero

void UIContextMenuHeroes::HandleItemClick(UIHeroListItem& heroItem) {
    if (!_currentTarget || heroItem.IsSelected())
        return;
    // The hero may have finished a job since the menu opened.
    UpdateAvailability(heroItem);
    if (!heroItem.IsSpecializationFits())
        return UIHelper::Refuse("Heroes_lack_of_skill");
    if (!heroItem.IsQueueAvailable())
        return UIHelper::Refuse("Bubble_no_access_heroes");

    SoundEngine::PlaySound("worker_pop");
    if (const Ref<UIHeroListItem> previous = std::exchange(_selected, &heroItem))
        previous->ToggleSelected(false);
    const JobType job = _currentTarget->GetJobType();
    heroItem.ShowTimeOnName = job == JobType::Cityorder || job == JobType::CleanEvent;
    heroItem.ToggleSelected(true);
    heroItem.UpdateCost(_currentTarget->Cost());
    heroItem.UpdateTime(_currentTarget->TimeToClear());
    _targetTooltip->Toggle(false, false);
    if (job == JobType::Scavenging)
        ShowTaskPopupOver(heroItem);
}

void UIContextMenuHeroes::ShowTaskPopupOver(const UIHeroListItem& card) {
    _taskPopup->SetTarget(*_currentTarget);
    _taskPopup->SetTime(_currentTarget->TimeToClear() * (1 - card.GetHeroTimeCoefficient()));
    _taskPopup->Toggle(true, false);
    SlideTo(*_taskPopup, RectFrame::Of(&card).AreaIn(*GetNode()).Center().x);
}

bool UIContextMenuHeroes::TryBegin(UIHeroListItem& heroItem) {
    const Ref<IHeroTarget> target = _currentTarget;
    if (!target)
        return false;
    const std::vector<ItemPileState> cost = target->Cost();
    CharacterManager& characters = *CharacterManager::instance;
    switch (characters.TryBeginJob(*characters.GetCharacter(heroItem.CharacterId()), *target)) {
        case JobResult::Begun:
            if (!cost.empty() && CanWaitInQueue(target->GetJobType()))
                UIHelper::ShowResourceDrop(*cost.front().Item(), cost.front().Count, target->OrbAnchor());
            Close();
            return true;
        case JobResult::HeroLacksSkill: UIHelper::Refuse("Heroes_lack_of_skill"); return false;
        case JobResult::HeroIsBusy: UIHelper::ShowNotEnoughHeroesUI(); return false;
        case JobResult::MissingItems: ShowNotEnoughResources(heroItem); return false;
    }
    return false;
}

void UIContextMenuHeroes::ShowNotEnoughResources(UIHeroListItem& item) {
    const bool isRequest = _currentTarget->GetJobType() == JobType::Cityorder;
    OfferMissing(_currentTarget->Cost(),
                 {.Type = isRequest ? ResourceType::ProductionResources : ResourceType::Materials,
                  .From = PrevWindow::BuyHero,
                  .Retry = {OwnerIn(_showing), [this, &item] { TryBegin(item); }}});
}

}  // namespace game
