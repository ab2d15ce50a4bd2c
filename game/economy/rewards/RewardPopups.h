#pragma once

#include <vector>

#include "game/economy/rewards/RewardObject.h"
#include "game/interface/overlays/UIPopupBase.h"

namespace engine {
class Animator;
class GridLayout;
}  // namespace engine

namespace game {

class FATMovieClip;
class UIButton;
class UIItemTooltip;
class UIRewardResourceItem;

/// Unpacks a reward that has been granted already. Once the player collects it, everything flies to its counter.
///
///     UILootBoxReward::Unpack(reward);
class UIPopupRewardBase : public UIPopupBase {
public:
    void SetContent(const RewardObject& reward);
    void Close() override;

protected:
    void Initialize() override;
    /// Plays the opening of the box. In its course it must call `ShowRewardItems` and `ShowCollectButton`.
    virtual void ShowAnim() = 0;
    /// Lets the cards pop in, one after the other. A second call does nothing.
    void ShowRewardItems();
    void ShowCollectButton();

private:
    void RunFlyAnimation(const std::vector<ItemPileState>& piles);

    Ref<UIButton> _buttonGet;
    Ref<UIRewardResourceItem> _itemPrefab;
    Ref<GridLayout> _itemsLayout;
    Ref<UIItemTooltip> _itemInfo;

    std::vector<ItemPileState> _piles;
    std::vector<Ref<UIRewardResourceItem>> _cardsToCome;
    PendingCall _latestOpening;

    BOOST_DESCRIBE_CLASS(UIPopupRewardBase, (UIPopupBase), (), (), (_buttonGet, _itemPrefab, _itemsLayout, _itemInfo))
};

/// A gift box that drops in, bursts open and steps aside.
class UILootBoxReward : public UIPopupRewardBase {
public:
    static void Unpack(const RewardObject& reward);

private:
    void ShowAnim() override;
    void OpenBox();
    void MoveBoxAside();

    Ref<FATMovieClip> _boxIdleClip;
    Ref<Node> _box, _boxAside;

    BOOST_DESCRIBE_CLASS(UILootBoxReward, (UIPopupRewardBase), (), (), (_boxIdleClip, _box, _boxAside))
};

/// The chest of a daily quest. Its clip calls the three `Anim_` methods.
class UIPopupDailyReward : public UIPopupRewardBase {
    void ShowAnim() override;
    void Anim_OpenChest();
    void Anim_ShowReward();
    void Anim_ShowContinue() { ShowCollectButton(); }

    Ref<FATMovieClip> _chestAnim;
    Ref<Animator> _chestMoveAnim;

    BOOST_DESCRIBE_CLASS(UIPopupDailyReward, (UIPopupRewardBase), (), (),
                         (_chestAnim, _chestMoveAnim, Anim_OpenChest, Anim_ShowReward, Anim_ShowContinue))
};

}  // namespace game
