#include "game/story/quests/windows/UIWindowJournal.h"

#include <algorithm>

#include "engine/scene/ComponentClass.h"
#include "engine/ui/CanvasGroup.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Quests.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/core/time/TimeManager.h"
#include "game/interface/Fades.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/story/quests/QuestItems.h"
#include "game/story/quests/QuestManager.h"
#include "game/story/quests/windows/UIJournalQuestViews.h"

namespace game {

COMPONENT(UIJournalItemSlot)
COMPONENT(UIJournalList)
COMPONENT(UIWindowJournal)

// A card

void UIJournalItemSlot::Initialize() {
    ScrollListItem::Initialize();
    _shade->OnClick.Add(this, [this] { _onItemClick(*this); });
}

void UIJournalItemSlot::Disabled() {
    ScrollListItem::Disabled();
    Deselect();
}

void UIJournalItemSlot::SetContent(JournalScrollListItemData& data, FindGoal onFindClick,
                                   Callback<UIJournalItemSlot&> onItemClick) {
    SetContent(&data);
    Deselect();
    _quest = data.Quest;
    _onItemClick = std::move(onItemClick);
    _scaleTarget->SetActive(_quest);
    if (_quest) {
        GetNode()->SetName("Quest " + _quest->Id());
        _sequenceView->SetContent(*_quest, std::move(onFindClick));
    }
}

void UIJournalItemSlot::UpdateSelection(float mod) {
    mod = std::clamp(mod, 0.0f, 1.0f);
    const bool isSelected = mod <= 0.1f;
    if (const Vec3 scale(1 + (1 - mod) * _selectionScale); _scaleTarget->LocalScale() != scale)
        _scaleTarget->SetLocalScale(scale);
    CanvasGroup& shade = *ShadeObject()->GetOrAdd<CanvasGroup>();
    shade.Opacity = mod;
    shade.BlocksPointer = !isSelected;

    if (!isSelected)
        return Deselect();
    if (!std::exchange(_lastSelected, true) && _quest && !_quest->Saved().IsShown) {
        const float delay = DB::instance->GameData.QuestSettings().ShowInfoDelay;
        _delayedUnlock = TimeManager::instance->DelayedCall(this, delay, [this] { Uncover(); });
    }
}

void UIJournalItemSlot::Deselect() {
    _lastSelected = false;
    _delayedUnlock.Cancel();
}

void UIJournalItemSlot::Uncover() {
    if (!_quest)
        return;
    _quest->MarkSeen();
    _sequenceView->ToggleLockPaper(false, true);
    SoundEngine::PlaySound("request_select");
}

UIButton* UIJournalItemSlot::FindButtonPosition() const {
    return _sequenceView->FindButtonPosition();
}

Node* UIJournalItemSlot::ShadeObject() const {
    return _shade->GetNode();
}

// The list

void UIJournalList::SetCallbacks(FindGoal onFindClick, Callback<UIJournalItemSlot&> onItemClick) {
    _onFindClick = std::move(onFindClick);
    _onItemClick = std::move(onItemClick);
}

void UIJournalList::SetItemContent(ScrollListItem* itemView, IScrollListItemData* data) {
    dynamic_cast<UIJournalItemSlot&>(*itemView).SetContent(dynamic_cast<JournalScrollListItemData&>(*data),
                                                           _onFindClick, _onItemClick);
}

std::vector<UIJournalItemSlot*> UIJournalList::Cards() const {
    std::vector<UIJournalItemSlot*> cards;
    for (ScrollListItem* item : ActiveElements())
        cards.push_back(&dynamic_cast<UIJournalItemSlot&>(*item));
    return cards;
}

void UIJournalList::JumpTo(int index) {
    GetNode()->Get<RecyclingList>()->JumpTo(index);
}

RunningTween UIJournalList::GlideTo(int index) {
    return GetNode()->Get<RecyclingList>()->GlideTo(index, _snapTime);
}

void UIJournalList::LateUpdate(float deltaTime) {
    UIScrollSnapList::LateUpdate(deltaTime);
    UpdateSelection();
    UpdatePhotographs();
}

void UIJournalList::UpdatePhotographs() {
    const float before = ScrollRect().Scrolled().x, after = ScrollRect().Range().x - before;
    SetOpacity(_photosBefore, 1 - std::clamp(before / MinDistance, 0.0f, 1.0f));
    SetOpacity(_photosAfter, 1 - std::clamp(after / MinDistance, 0.0f, 1.0f));
}

void UIJournalList::UpdateSelection() {
    const RectFrame& view = ScrollRect().Viewport();
    for (UIJournalItemSlot* card : Cards()) {
        const float distance =
            std::abs(RectFrame::Of(card).AreaIn(*view.GetNode()).Center().x - view.Area().Center().x);
        card->UpdateSelection((distance - MaxDistance) / (MinDistance - MaxDistance));
    }
}

// The window

namespace {

std::vector<SequenceQuestItem*> QuestsInOrder() {
    std::vector<SequenceQuestItem*> quests = QuestManager::instance->GetJournalQuests();
    std::ranges::stable_sort(quests, {}, &SequenceQuestItem::Priority);
    return quests;
}

}  // namespace

void UIWindowJournal::Initialize() {
    UIWindowBase::Initialize();
    _scrollList->SetCallbacks(FindAfterClosing(*this), {this, [this](UIJournalItemSlot& card) {
                                                            if (!_autoScroll.IsRunning())
                                                                _scrollList->SnapToTransform(card.GetNode(), true);
                                                        }});
}

void UIWindowJournal::SetTargetQuest(const QuestItemBase* quest) {
    _targetQuest = quest ? quest->Id() : "";
}

void UIWindowJournal::SetScrollLock(bool locked) {
    _isLocked = locked;
    _scrollList->SetScrollActive(!locked);
}

void UIWindowJournal::Opened() {
    EventAggregator::instance->OnGoalCompleted.Add(WhileOpen(), [this](auto... news) { HandleGoalCompleted(news...); });
    EventAggregator::instance->OnNewQuest.Add(WhileOpen(), [this] { _isStale = true; });
    Fill();

    const int start = IndexOf(_lastSelectedQuest).value_or(0);
    const std::optional<int> target = IndexOf(std::exchange(_targetQuest, ""));
    if (!_items.empty())
        _scrollList->JumpTo(start);
    if (const int end = (target ? target : NearestUnseen(start)).value_or(start); end != start)
        _autoScroll = _scrollList->GlideTo(end);
}

void UIWindowJournal::FrameUpdate(float /*deltaTime*/) {
    // A card that is on its way to the middle, held by a finger or explained by a lesson would leap.
    const ScrollView& cards = _scrollList->ScrollRect();
    if (!_isStale || _isLocked || cards.IsDragged() || cards.IsGliding())
        return;
    const std::string questInTheMiddle = SelectedQuest();
    Fill();
    if (_items.empty())
        return Close();
    _scrollList->JumpTo(IndexOf(questInTheMiddle).value_or(0));
}

/// While the player reads, a loaf is baked for one quest, and another ends with its contest.
void UIWindowJournal::PerSecondUpdate(float /*deltaTime*/) {
    _isStale |= !std::ranges::equal(_items, QuestsInOrder(), {}, [](const auto& item) { return item->Quest.Get(); });
    for (const UIJournalItemSlot* card : _scrollList->Cards())
        card->View().UpdateGoals();
}

void UIWindowJournal::Fill() {
    _isStale = false;
    _items.clear();
    for (SequenceQuestItem* quest : QuestsInOrder())
        _items.push_back(Make<JournalScrollListItemData>(quest));
    _scrollList->SetContent(_items, true);
}

std::string UIWindowJournal::SelectedQuest() const {
    const auto* card = dynamic_cast<UIJournalItemSlot*>(_scrollList->GetElementByPosition());
    return card && card->Quest() ? card->Quest()->Id() : "";
}

std::optional<int> UIWindowJournal::IndexOf(std::string_view questId) const {
    const auto found = std::ranges::find_if(_items, [&](const auto& item) { return item->Quest->Id() == questId; });
    return found != _items.end() ? std::optional<int>(found - _items.begin()) : std::nullopt;
}

std::optional<int> UIWindowJournal::NearestUnseen(int from) const {
    std::optional<int> nearest;
    for (int index = 0; index < std::ssize(_items); ++index) {
        if (!_items[index]->Quest->Saved().IsShown && (!nearest || std::abs(index - from) < std::abs(*nearest - from)))
            nearest = index;
    }
    return nearest;
}

/// A goal that is completed in the journal is one for which the player hands something over. After a quest's last, the
/// journal makes way for the thanks.
void UIWindowJournal::HandleGoalCompleted(bool questCompleted, QuestItemBase* quest, AbstractGoal* goal) {
    for (const UIJournalItemSlot* card : _scrollList->Cards())
        card->View().UpdateGoals();
    if (questCompleted && goal->Saved().Type == cfg::ConditionType::Give && GetQuest(*quest))
        TimeManager::instance->DelayedCall(WhileOpen(), 0.5f, [this] { Close(); });
}

void UIWindowJournal::HandleDeactivationStarted() {
    _autoScroll.Stop();
    _scrollList->Stop();
    SetScrollLock(false);
    _lastSelectedQuest = SelectedQuest();
    UIWindowBase::HandleDeactivationStarted();
}

UIJournalItemSlot* UIWindowJournal::GetFirstQuest() const {
    const std::vector<UIJournalItemSlot*> cards = _scrollList->Cards();
    return cards.empty() ? nullptr : cards.front();
}

UIJournalItemSlot* UIWindowJournal::GetQuest(const QuestItemBase& quest) const {
    const std::vector<UIJournalItemSlot*> cards = _scrollList->Cards();
    const auto found = std::ranges::find(cards, &quest, &UIJournalItemSlot::Quest);
    return found != cards.end() ? *found : nullptr;
}

}  // namespace game
