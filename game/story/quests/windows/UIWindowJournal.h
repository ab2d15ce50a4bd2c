#pragma once

#include <string>
#include <vector>

#include "game/interface/controls/lists/UIScrollSnapList.h"
#include "game/interface/overlays/UIWindowBase.h"
#include "game/story/quests/windows/UIJournalGoalItem.h"

namespace game {

class UIJournalSequenceQuestView;

struct JournalScrollListItemData : IScrollListItemData {
    explicit JournalScrollListItemData(Ref<QuestItemBase> quest) : Quest(std::move(quest)) {}

    Ref<QuestItemBase> Quest;
};

/// A card's place in the journal. The nearer to the middle, the larger and brighter it is; one that stays there is
/// uncovered, and its quest counts as seen.
class UIJournalItemSlot : public ScrollListItem {
public:
    using ScrollListItem::SetContent;
    void SetContent(JournalScrollListItemData& data, FindGoal onFindClick, Callback<UIJournalItemSlot&> onItemClick);
    /// 0 in the middle, 1 far from it.
    void UpdateSelection(float mod);

    QuestItemBase* Quest() const { return _quest; }
    UIJournalSequenceQuestView& View() const { return *_sequenceView; }
    UIButton* FindButtonPosition() const;
    Node* ShadeObject() const;

private:
    void Initialize() override;
    void Disabled() override;
    void Deselect();
    void Uncover();

    Ref<UIJournalSequenceQuestView> _sequenceView;
    Ref<Node> _scaleTarget;
    Ref<UIButton> _shade;
    float _selectionScale = 0;

    Ref<QuestItemBase> _quest;
    Callback<UIJournalItemSlot&> _onItemClick;
    PendingCall _delayedUnlock;
    bool _lastSelected = false;

    BOOST_DESCRIBE_CLASS(UIJournalItemSlot, (ScrollListItem), (), (),
                         (_sequenceView, _scaleTarget, _shade, _selectionScale))
};

class UIJournalList : public UIScrollSnapList {
public:
    /// From the middle: a card is at its smallest beyond the first, and at its largest within the second.
    float MinDistance = 1000, MaxDistance = 100;

    void SetCallbacks(FindGoal onFindClick, Callback<UIJournalItemSlot&> onItemClick);
    std::vector<UIJournalItemSlot*> Cards() const;
    /// These two bring the entry with this index to the middle.
    void JumpTo(int index);
    RunningTween GlideTo(int index);

private:
    void SetItemContent(ScrollListItem* itemView, IScrollListItemData* data) override;
    void LateUpdate(float deltaTime) override;
    void UpdateSelection();

    FindGoal _onFindClick;
    Callback<UIJournalItemSlot&> _onItemClick;

    BOOST_DESCRIBE_CLASS(UIJournalList, (UIScrollSnapList), (MinDistance, MaxDistance), (), ())
};

/// The quests of the story, side by side. It opens where it was closed, and glides on to the nearest that is new.
class UIWindowJournal : public UIWindowBase {
public:
    /// At the next opening it glides to this one instead.
    void SetTargetQuest(const QuestItemBase* quest);
    void SetScrollLock(bool locked) { _scrollList->SetScrollActive(!locked); }

    /// Among the cards in sight; none if it isn't there.
    UIJournalItemSlot* GetFirstQuest() const;
    UIJournalItemSlot* GetQuest(const QuestItemBase& quest) const;

private:
    void Initialize() override;
    void Opened() override;
    void HandleDeactivationStarted() override;
    void Fill();
    std::optional<int> IndexOf(std::string_view questId) const;
    std::optional<int> NearestUnseen(int from) const;
    void HandleGoalCompleted(bool questCompleted, QuestItemBase* quest, AbstractGoal* goal);

    Ref<UIJournalList> _scrollList;

    std::vector<Own<JournalScrollListItemData>> _items;
    /// Ids
    std::string _lastSelectedQuest, _targetQuest;
    RunningTween _autoScroll;

    BOOST_DESCRIBE_CLASS(UIWindowJournal, (UIWindowBase), (), (), (_scrollList))
};

}  // namespace game
