#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "game/economy/items/UIResourceItem.h"

namespace game {

struct RewardObject;

/// The card of one thing in a reward: "UI/Rewards/Card".
class UIRewardResourceItem : public UIResourceItem {
public:
    /// Something that the player gets, as "+3".
    void ShowGain(const GameDataItemWrapper& entry);
    /// Something that the player may build or make from some level on, by its name.
    void ShowUnlock(const GameDataItemWrapper& entry, bool isNew);
    /// It grows out of nothing.
    void PopIn(float delay, float seconds);

private:
    Ref<Node> _newSign;
    Ref<Text> _nameCaption;
    RunningTween _popIn;

    BOOST_DESCRIBE_CLASS(UIRewardResourceItem, (UIResourceItem), (), (), (_newSign, _nameCaption))
};

/// What a reward's window or popup shows of it: everything but building sites.
std::vector<GameDataItemWrapper> ShownEntriesOf(const RewardObject& reward);

}  // namespace game
