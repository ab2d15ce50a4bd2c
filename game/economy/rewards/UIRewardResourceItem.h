#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "game/economy/items/UIResourceItem.h"

namespace game {

struct RewardObject;

/// The card of one thing in a reward: "UI/Rewards/Card".
class UIRewardResourceItem : public UIResourceItem {
public:
    /// Shows something that the player gets, as "+3".
    void ShowGain(const GameDataItemWrapper& entry);
    /// Shows the name of something that the player can build or make from now on.
    void ShowUnlock(const GameDataItemWrapper& entry, bool isNew);
    /// Lets the card grow out of nothing.
    void PopIn(float delay, float seconds);

private:
    Ref<Node> _newSign;
    Ref<Text> _nameCaption;
    RunningTween _popIn;

    BOOST_DESCRIBE_CLASS(UIRewardResourceItem, (UIResourceItem), (), (), (_newSign, _nameCaption))
};

/// The entries that a window shows of a reward: all but building sites.
std::vector<GameDataItemWrapper> ShownEntriesOf(const RewardObject& reward);

}  // namespace game
