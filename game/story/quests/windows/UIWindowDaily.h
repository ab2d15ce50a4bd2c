#pragma once

#include "game/interface/overlays/UIWindowBase.h"
#include "game/story/quests/windows/UIJournalQuestViews.h"

namespace engine {
class ClipPlayer;
}

namespace game {

class DailyQuestItem;
class UITooltipReward;

/// The goals of the day beside the chest that they open, and the time until the next ones come.
class UIJournalDailyQuestView : public UIJournalQuestViewBase {
public:
    void SetContent(QuestItemBase& quest, FindGoal onFindClick) override;
    void UpdateTimer();

private:
    void Initialize() override;
    void TakeReward();

    Ref<Text> _timerCaption;
    Ref<UIButton> _takeButton, _chestButton;
    Ref<UITooltipReward> _rewardInfo;
    Ref<ClipPlayer> _rewardAnim;
    Ref<Node> _chestFx;

    Ref<DailyQuestItem> _quest;
    PendingCall _opening;

    BOOST_DESCRIBE_CLASS(UIJournalDailyQuestView, (UIJournalQuestViewBase), (), (),
                         (_timerCaption, _takeButton, _chestButton, _rewardInfo, _rewardAnim, _chestFx))
};

/// The window of the daily quest.
class UIWindowDaily : public UIWindowBase {
public:
    // What the lesson frames: the goals, and the chest

    Node* Highlight0() const { return _highlight0; }
    Node* Highlight1() const { return _highlight1; }

    // Nothing calls this at present.

    UIJournalDailyQuestView& GetQuestView() const { return *_view; }

private:
    void Opened() override;
    void PerSecondUpdate(float /*deltaTime*/) override {
        _view->UpdateTimer();
        _view->UpdateGoals();
    }
    void Fill();

    Ref<UIJournalDailyQuestView> _view;
    Ref<Node> _highlight0, _highlight1;

    BOOST_DESCRIBE_CLASS(UIWindowDaily, (UIWindowBase), (), (), (_view, _highlight0, _highlight1))
};

}  // namespace game
