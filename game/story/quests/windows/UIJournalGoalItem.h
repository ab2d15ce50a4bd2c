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

/// "Show me" for the goals in a window: it closes, and the pointer comes once it is gone.
FindGoal FindAfterClosing(UIWindowBase& window);

/// A goal with its count, and with a tick, a button that shows the way, or one that hands things over.
class UIJournalGoalItem : public UIBase {
public:
    /// Without `onFindClick` it has no buttons.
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

/// The same, with a reward that lies in the place of the tick until it is tapped.
class UIJournalDailyGoalItem : public UIJournalGoalItem {
public:
    void UpdateView() override;
    /// False where none lies there.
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

    /// Collected, and not flown yet.
    const cfg::Item* _rewardInHand = nullptr;
    RunningTween _collectRewardSequence;

    BOOST_DESCRIBE_CLASS(UIJournalDailyGoalItem, (UIJournalGoalItem), (), (),
                         (_rewardContainer, _rewardBg, _rewardAnimTarget, _rewardButton, _rewardIcon, _rewardCounter))
};

}  // namespace game
