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

/// A card's place in the journal. The nearer it is to the middle, the larger and brighter the card is. A card that
/// stays in the middle is uncovered, and its quest counts as seen.
class UIJournalItemSlot : public ScrollListItem {
public:
    using ScrollListItem::SetContent;
    void SetContent(JournalScrollListItemData& data, FindGoal onFindClick, Callback<UIJournalItemSlot&> onItemClick);
    /// Sizes and shades the card by its distance: 0 in the middle, 1 far from it.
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

/// The journal's cards, side by side. The list comes to rest with a card in the middle.
class UIJournalList : public UIScrollSnapList {
public:
    /// Distances from the middle: a card is at its smallest beyond the first, and at its largest within the second.
    float MinDistance = 1000, MaxDistance = 100;

    void SetCallbacks(FindGoal onFindClick, Callback<UIJournalItemSlot&> onItemClick);
    std::vector<UIJournalItemSlot*> Cards() const;
    // These two bring a card to the middle, by its index.

    void JumpTo(int index);
    RunningTween GlideTo(int index);

private:
    void SetItemContent(ScrollListItem* itemView, IScrollListItemData* data) override;
    void LateUpdate(float deltaTime) override;
    void UpdateSelection();
    void UpdatePhotographs();

    /// What hangs on the board beside the first card and beside the last. It makes way for other cards.
    Ref<Node> _photosBefore, _photosAfter;
    FindGoal _onFindClick;
    Callback<UIJournalItemSlot&> _onItemClick;

    BOOST_DESCRIBE_CLASS(UIJournalList, (UIScrollSnapList), (MinDistance, MaxDistance), (),
                         (_photosBefore, _photosAfter))
};

/// The journal: the quests of the story, as cards. It opens at the card at which it was closed, and glides on to the
/// nearest new quest.
class UIWindowJournal : public UIWindowBase {
public:
    WindowLoadType LoadType() const override { return WindowLoadType::WhenQuiet; }

    /// Lets the journal glide to this quest when it next opens.
    void SetTargetQuest(const QuestItemBase* quest);
    /// While the scrolling is locked, each card also keeps its quest.
    void SetScrollLock(bool locked);

    /// The first of the cards in sight. Null without any.
    UIJournalItemSlot* GetFirstQuest() const;
    /// The card of a quest. Null if it is not in sight.
    UIJournalItemSlot* GetQuest(const QuestItemBase& quest) const;

private:
    void Initialize() override;
    void Opened() override;
    void FrameUpdate(float deltaTime) override;
    void PerSecondUpdate(float deltaTime) override;
    void HandleDeactivationStarted() override;
    void Fill();
    /// The id of the quest whose card is in the middle. Empty in an empty journal.
    std::string SelectedQuest() const;
    std::optional<int> IndexOf(std::string_view questId) const;
    std::optional<int> NearestUnseen(int from) const;
    void HandleGoalCompleted(bool questCompleted, QuestItemBase* quest, AbstractGoal* goal);

    Ref<UIJournalList> _scrollList;

    std::vector<Own<JournalScrollListItemData>> _items;
    /// The ids of the quest at which the journal was closed, and of that to which it is to glide.
    std::string _lastSelectedQuest, _targetQuest;
    RunningTween _autoScroll;
    bool _isStale = false;
    bool _isLocked = false;

    BOOST_DESCRIBE_CLASS(UIWindowJournal, (UIWindowBase), (), (), (_scrollList))
};

}  // namespace game
