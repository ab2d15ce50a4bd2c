/*
 * Draws a goal's row in a window and passes its clicks on to the goal. SetContent stores the goal,
 * and UpdateView reads everything anew from it, so a change in the goal shows after the next
 * UpdateView. The daily row adds a reward: TryCollectReward has the goal pay it out first, and
 * then a sequence plays that is mere display. While it runs the view is frozen, and _rewardInHand
 * makes sure that the reward flies once, be it from the sequence or because the row is disabled.
 */
#include "game/story/quests/windows/UIJournalGoalItem.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/core/texts/GroupDigits.h"
#include "game/interface/Fades.h"
#include "game/interface/controls/Sprites.h"
#include "game/interface/controls/UIMultiIcon.h"
#include "game/interface/controls/bars/UIProgressBar.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/finding/FindManager.h"
#include "game/interface/flights/FlyAnimationsManager.h"
#include "game/interface/overlays/UIWindowBase.h"
#include "game/story/quests/goals/AbstractGoal.h"

namespace game {

COMPONENT(UIJournalGoalItem)
COMPONENT(UIJournalDailyGoalItem)

FindGoal FindAfterClosing(UIWindowBase& window) {
    return {&window, [&window](AbstractGoal& goal) {
                const std::optional<FindState> target = goal.GetTarget();
                // A goal with nothing to point at leaves the window open, and a window that isn't
                // showing is left alone.
                if (!target || !window.IsShowing())
                    return;
                // Subscribed before Close, or a window that deactivates at once would do so
                // unheard. The target is captured by value because this call is over by the time
                // it is used.
                window.OnDeactivated.AddOnce(&window, [target] { FindManager::instance->FindTarget(*target); });
                EventAggregator::instance->HandleFindQuestTarget(goal.ParentQuestId());
                window.Close();
            }};
}

void UIJournalGoalItem::Initialize() {
    UIBase::Initialize();
    // Both listeners look up _data at the click, so they stay right when the row is given another
    // goal.
    _giveButton->OnClick.Add(this, &UIJournalGoalItem::Give);
    _lupa->OnClick.Add(this, [this] {
        if (_data)
            _onFindClick(*_data);
    });
}

// Both fields have to be set before UpdateView, which decides by them which buttons to show.
void UIJournalGoalItem::SetContent(AbstractGoal& data, FindGoal onFindClick) {
    _data = &data;
    _onFindClick = std::move(onFindClick);
    UpdateView();
}

void UIJournalGoalItem::UpdateView() {
    if (!_data)
        return;
    // Fetched once per drawing, as making the pack can involve a recount, as it does in GiveGoal.
    const QuestSubPanelPack pack = _data->GetGoalSubPanel();
    const bool isDone = _data->IsCompleted(), hasButton = !isDone && _onFindClick;
    _description->SetTerm(_data->Saved().DescriptionTerm);
    _icon->SetPicture(_data->Saved().Icon);
    SetShown(_icon, !_data->Saved().Icon.empty());
    _progressBar->SetProgress(static_cast<float>(pack.Count()), static_cast<float>(pack.progressMax));
    _check->SetActive(isDone);
    // At most one of the two buttons shows, and handing over comes first. A goal to give 5 items
    // shows the way at 3, if it has a target, and the give button at 5. A finished goal has
    // neither.
    _giveButton->Show(hasButton && pack.onGiveClick);
    _lupa->Show(hasButton && !pack.onGiveClick && _data->GetTarget());
}

void UIJournalGoalItem::Give() {
    // Asks the goal again at the click, and doesn't rely on what was drawn. If nothing can be
    // handed over by now, there is no sound either.
    if (const auto give = _data ? _data->GetGoalSubPanel().onGiveClick : nullptr) {
        SoundEngine::PlaySound("worker_pop");
        give();
    }
}

void UIJournalDailyGoalItem::Initialize() {
    UIJournalGoalItem::Initialize();
    _rewardButton->OnClick.Add(this, [this] { TryCollectReward(1); });
}

void UIJournalDailyGoalItem::Disabled() {
    UIJournalGoalItem::Disabled();
    // The sequence can't finish in a disabled row, so a reward still in hand is sent off right
    // away.
    _collectRewardSequence.Stop();
    if (IsAlive())  // or the game closes, and there is nowhere to fly
        LetRewardFly();
}

void UIJournalDailyGoalItem::UpdateView() {
    // Drawing during the sequence would put the icon back in its place or hide it halfway.
    if (!Data() || _collectRewardSequence.IsRunning())
        return;
    UIJournalGoalItem::UpdateView();
    const bool hasReward = Data()->HasRewardToCollect();
    _rewardContainer->SetActive(hasReward);
    if (!hasReward)
        return;
    // The base has just shown the tick for a finished goal; the reward takes its place, so this
    // must follow the base's UpdateView.
    _check->SetActive(false);
    _rewardIcon->SetContent(Data()->Saved().Reward->Reward.Item(), 1);
    // Undoes what an earlier sequence left behind: an icon scaled to 0, and a faded background.
    _rewardAnimTarget->SetLocalPosition(Vec3(0));
    _rewardAnimTarget->SetLocalScale(Vec3(1));
    SetOpacity(_rewardCounter->GetNode(), 0);
    SetOpacity(_rewardBg, 1);
}

bool UIJournalDailyGoalItem::TryCollectReward(float speed) {
    // The goal decides whether there is something to collect, so a second tap gets false and
    // starts no second sequence.
    if (!Data() || !Data()->CollectReward())
        return false;
    PlayCollectReward(speed);
    return true;
}

/// The icon rises, makes room for its count, and flies off.
void UIJournalDailyGoalItem::PlayCollectReward(float speed) {
    const ItemPileState& pile = Data()->Saved().Reward->Reward;
    const std::string count = GroupDigits(pile.Count);
    // A speed of 2 gives a beat of 0.5 and halves all the times. The icon moves further aside for
    // a longer count: 3 characters give -10 * 3 - 3 = -33.
    const float beat = 1 / speed, aside = -10.0f * static_cast<float>(count.size()) - 3;
    _rewardInHand = pile.Item();
    _rewardCounter->SetText(count);
    SoundEngine::PlaySound("reward");

    Node* counter = _rewardCounter->GetNode();
    // At speed 1 the reward flies after 2.7 seconds, and the background is gone at 3.1.
    _collectRewardSequence = TweenSequence(this)
                                 .Append(TweenLocalPosition(this, _rewardAnimTarget, Coordinate::Y, 35, 0.5f * beat))
                                 .Append(TweenLocalPosition(this, _rewardAnimTarget, Coordinate::X, aside, 0.2f * beat))
                                 .Append(Fade(this, counter, 1, 0.15f * beat))
                                 .AppendInterval(1.2f * beat)
                                 .Append(Fade(this, counter, 0, 0.15f * beat))
                                 .Append(TweenLocalPosition(this, _rewardAnimTarget, Coordinate::X, 0, 0.2f * beat))
                                 .AppendInterval(0.3f * beat)
                                 .AppendCall([this] { LetRewardFly(); })
                                 .Append(Fade(this, _rewardBg, 0, 0.4f * beat))
                                 .OnComplete([this] {
                                     // Cleared first, because UpdateView returns early as long as
                                     // the sequence is running.
                                     _collectRewardSequence = {};
                                     UpdateView();
                                 });
}

void UIJournalDailyGoalItem::LetRewardFly() {
    // Emptying the field as it is read lets a later call find nothing, so the reward doesn't fly
    // twice.
    const cfg::Item* item = std::exchange(_rewardInHand, nullptr);
    if (!item || !FlyAnimationsManager::instance)
        return;
    FlyAnimationsManager::instance->RunAddAnyItemAnimation(*item, _rewardAnimTarget->Position(), true,
                                                           {.Type = FlyTypes::WindowDrop, .Order = 10, .Size = 125});
    FlyAnimationsManager::PlaySound();
    // Hides the icon once its copy is in flight; UpdateView restores the scale for the next
    // reward.
    _rewardAnimTarget->SetLocalScale(Vec3(0));
}

}  // namespace game
