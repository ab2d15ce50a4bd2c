#pragma once

#include <vector>

#include "game/interface/UIBase.h"
#include "game/story/quests/windows/UIJournalGoalItem.h"

namespace engine {
class Animator;
}

namespace game {

class RewardInfo;

/// What all views of a quest show: its title and its goals. If the goals are too many for their room, they are drawn
/// smaller.
class UIJournalQuestViewBase : public UIBase {
public:
    virtual void SetContent(QuestItemBase& quest, FindGoal onFindClick);
    void UpdateGoals() const;

    const std::vector<Ref<UIJournalGoalItem>>& Goals() const { return _goals; }
    /// The first "show me" button, which stands beside a goal that is not reached yet. Null without one.
    UIButton* FindButtonPosition() const;

protected:
    Ref<Text> _title, _desc;

private:
    Ref<Node> _goalsParent;
    Ref<UIJournalGoalItem> _goalPrefab;
    /// A larger row, for a quest with a single goal.
    OptionalRef<UIJournalGoalItem> _soloGoal;
    int _roomForGoals = 3;

    std::vector<Ref<UIJournalGoalItem>> _goals;

    BOOST_DESCRIBE_CLASS(UIJournalQuestViewBase, (UIBase), (), (_title, _desc),
                         (_goalsParent, _goalPrefab, _soloGoal, _roomForGoals))
};

/// The card of a story quest, "UI/Quests/Card". A sheet of paper covers it until the player has looked at it.
class UIJournalSequenceQuestView : public UIJournalQuestViewBase {
public:
    void SetContent(QuestItemBase& quest, FindGoal onFindClick) override;
    void ToggleLockPaper(bool isActive, bool animated);
    Node* RewardsContainer() const { return _rewardParent; }

private:
    Ref<Image> _portrait;
    Ref<Node> _rewardParent, _inProgressBack, _completedBack, _narrativeBack, _previewStamp;
    std::vector<Ref<RewardInfo>> _rewardViews;
    Ref<Animator> _previewAnimator;
    Ref<Text> _caseNumCaption, _previewTitle;

    PendingCall _paperGone;

    BOOST_DESCRIBE_CLASS(UIJournalSequenceQuestView, (UIJournalQuestViewBase), (), (),
                         (_portrait, _rewardParent, _inProgressBack, _completedBack, _narrativeBack, _previewStamp,
                          _rewardViews, _previewAnimator, _caseNumCaption, _previewTitle))
};

}  // namespace game
