/*
 * Shows granted rewards as cards that stay at scale 0 until a box or chest has opened. SetContent
 * collects the piles, lays out the cards and starts ShowAnim. The subclass then releases the cards
 * and the button as its clips proceed, with a timer as fallback. Close sends the collected piles
 * flying.
 */
#include "game/economy/rewards/RewardPopups.h"

#include "engine/motion/NodeTweens.h"
#include "engine/motion/clips/Animator.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/layout/GridLayout.h"
#include "game/configuration/DB.h"
#include "game/core/SoundEngine.h"
#include "game/economy/items/UIItemTooltip.h"
#include "game/economy/rewards/UIRewardResourceItem.h"
#include "game/interface/ShowCopies.h"
#include "game/interface/UIManager.h"
#include "game/interface/clips/FATMovieClip.h"
#include "game/interface/flights/FlyAnimationsManager.h"

namespace game {

COMPONENT(UILootBoxReward)
COMPONENT(UIPopupDailyReward)

void UIPopupRewardBase::Initialize() {
    UIPopupBase::Initialize();
    WindowName = "Reward";
    CanBeClosed = false;
    ComesUnasked = true;
    _buttonGet->OnClick.Add(this, &UIPopupRewardBase::Close);
}

void UIPopupRewardBase::SetContent(const RewardObject& reward) {
    // A reward that comes while another is shown takes its place, but both fly.
    _piles.insert(_piles.end(), reward.ItemsRewards.begin(), reward.ItemsRewards.end());
    const std::vector<GameDataItemWrapper> entries = ShownEntriesOf(reward);
    const int count = static_cast<int>(entries.size());
    const bool areFew = count <= 3;
    _itemsLayout->GetNode()->SetLocalScale(Vec3(areFew ? 1.5f : 1));
    // Up to 4 entries get a column each. The clamp keeps 1 column for an empty reward and allows 5
    // at most for a large one.
    _itemsLayout->SetColumns(std::clamp(count <= 4 ? count : LinesFor(count, 2), 1, 5));

    _cardsToCome.clear();
    for (UIRewardResourceItem* card : ShowCopies(*_itemPrefab, *_itemsLayout->GetNode(), entries.size())) {
        // The list's size serves as the index, since each pass appends one card at its end.
        const GameDataItemWrapper& entry = entries[_cardsToCome.size()];
        card->ShowGain(entry);
        card->GetNode()->SetName(entry.Id);
        // If a card was used for an earlier reward, a running tween would undo the scale of 0, and
        // its old handler would show the tooltip a second time.
        StopTweens(card);
        card->GetNode()->SetLocalScale(Vec3(0));
        card->OnDragStart.RemoveAll(this);
        card->OnDragStart.Add(this, [this](UIResourceItem* pressed) { _itemInfo->Show(pressed, false); });
        _cardsToCome.emplace_back(card);
    }
    _itemInfo->Hide();
    _buttonGet->SetVisibility(false);

    // Its only button must come, whatever becomes of the box's clips.
    constexpr float LongestOpening = 5;
    // The timer of an earlier reward would otherwise release these cards too soon.
    _latestOpening.Cancel();
    _latestOpening = DelayedCall(WhileOpen(), LongestOpening, [this] {
        ShowRewardItems();
        ShowCollectButton();
    });
    ShowAnim();
}

void UIPopupRewardBase::ShowRewardItems() {
    constexpr float SecondsApart = 0.2f;
    float delay = 0;
    // The outer exchange empties the list, so whichever comes second, clip or timer, finds no
    // cards. The inner one passes on the old delay, so cards start at 0, 0.2 and 0.4 seconds.
    for (UIRewardResourceItem* card : std::exchange(_cardsToCome, {}))
        card->PopIn(std::exchange(delay, delay + SecondsApart), 1);
}

void UIPopupRewardBase::ShowCollectButton() {
    _buttonGet->SetVisibility(true);
}

void UIPopupRewardBase::Close() {
    UIPopupBase::Close();
    // Emptying the piles keeps a second Close, or the next reward, from letting them fly again.
    RunFlyAnimation(std::exchange(_piles, {}));
}

void UIPopupRewardBase::RunFlyAnimation(const std::vector<ItemPileState>& piles) {
    constexpr float FirstDelay = 0.3f, SecondsApart = 0.1f;
    FlightOptions options{.Delay = FirstDelay, .Type = FlyTypes::WindowDrop, .Order = 10};
    for (const ItemPileState& pile : piles) {
        const cfg::Item* item =
            pile.Type == ItemPileType::Items ? DB::instance->GameData.FindItem(pile.ItemName) : nullptr;
        if (item)
            FlyAnimationsManager::instance->RunAddAnyItemAnimation(*item, _itemsLayout->GetNode()->Position(), true,
                                                                   options);
        // Heroes and buildings don't fly but still use up their turn, so three piles have their
        // starts at 0.3, 0.4 and 0.5.
        options.Delay += SecondsApart;
    }
    if (!piles.empty())
        DelayedCall(this, FirstDelay, FlyAnimationsManager::PlaySound);
}

void UILootBoxReward::Unpack(const RewardObject& reward) {
    if (const Ref box = UIManager::instance->ActivatePopup<UILootBoxReward>())
        box->SetContent(reward);
}

void UILootBoxReward::ShowAnim() {
    // An earlier run leaves the box aside and at scale 0.6, perhaps still moving, so its tweens
    // stop before it is put back.
    StopTweens(_box);
    _box->SetLocalPosition(Vec3(0));
    _box->SetLocalScale(Vec3(1));
    _boxIdleClip->SetSequence("granny_reward_appear", false, true);
    _boxIdleClip->Play({this, [this] { OpenBox(); }});
}

void UILootBoxReward::OpenBox() {
    SoundEngine::PlaySound("building_unwrap");
    _boxIdleClip->SetSequence("granny_reward_open", false, true);
    _boxIdleClip->Play({this, [this] { MoveBoxAside(); }});
}

void UILootBoxReward::MoveBoxAside() {
    constexpr float Seconds = 0.4f;
    ShowRewardItems();
    ShowCollectButton();
    _boxIdleClip->SetSequence("granny_reward_idle_2", true, true);
    TweenPosition(this, _box, _boxAside->Position(), Seconds);
    TweenScale(this, _box, 0.6f, Seconds);
}

void UIPopupDailyReward::ShowAnim() {
    _chestAnim->SetSequence("closed", true, true);
    // The clip drives the rest through the `Anim_` methods. If it fails to call them, the base's
    // timer releases the cards and button after 5 seconds while the window is open.
    _chestMoveAnim->SetTrigger("Show");
}

void UIPopupDailyReward::Anim_OpenChest() {
    _chestAnim->SetSequence("open", true, true);
}

void UIPopupDailyReward::Anim_ShowReward() {
    SoundEngine::PlaySound("building_unwrap");
    ShowRewardItems();
}

}  // namespace game
