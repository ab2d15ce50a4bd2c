#pragma once

#include "engine/core/Callback.h"
#include "engine/motion/Tween.h"
#include "game/core/EventPayloads.h"
#include "game/interface/UIBase.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class UIButton;
class UIMultiIcon;
class UIProgressBar;

using FindGoal = Callback<AbstractGoal&>;

/// What "show me" does for the goals in a window: the window closes, and then the pointer shows the way.
FindGoal FindAfterClosing(UIWindowBase& window);

/// A goal's row in a window: its count, and beside it a tick, a button that shows the way, or one that hands things
/// over.
class UIJournalGoalItem : public UIBase {
public:
    /// Without `onFindClick` the row has no buttons.
    void SetContent(AbstractGoal& data, FindGoal onFindClick);
    virtual void UpdateView();

    AbstractGoal* Data() const { return _data; }
    UIButton* FindButton() const { return _lupa; }

protected:
    void Initialize() override;

    Ref<Text> _description;
    Ref<Node> _check;

private:
    void Give();

    Ref<Image> _icon;
    Ref<UIProgressBar> _progressBar;
    Ref<UIButton> _lupa, _giveButton;

    Ref<AbstractGoal> _data;
    FindGoal _onFindClick;

    BOOST_DESCRIBE_CLASS(UIJournalGoalItem, (UIBase), (), (_description, _check),
                         (_icon, _progressBar, _lupa, _giveButton))
};

/// A row for a goal of the daily quest. Its reward lies in the place of the tick until the player taps it.
class UIJournalDailyGoalItem : public UIJournalGoalItem {
public:
    void UpdateView() override;
    /// Gives the reward that lies there, and shows it in flight. False if none lies there.
    bool TryCollectReward(float speed);

private:
    void Initialize() override;
    void Disabled() override;
    void PlayCollectReward(float speed);
    void LetRewardFly();

    Ref<Node> _rewardContainer, _rewardBg, _rewardAnimTarget;
    Ref<UIButton> _rewardButton;
    Ref<UIMultiIcon> _rewardIcon;
    Ref<Text> _rewardCounter;

    /// The reward that is collected, and has not flown to its counter yet.
    const cfg::Item* _rewardInHand = nullptr;
    RunningTween _collectRewardSequence;

    BOOST_DESCRIBE_CLASS(UIJournalDailyGoalItem, (UIJournalGoalItem), (), (),
                         (_rewardContainer, _rewardBg, _rewardAnimTarget, _rewardButton, _rewardIcon, _rewardCounter))
};

}  // namespace game
