/*
 * Fills the orbs that float over places with jobs for heroes: a new job, a job in progress with
 * its hero, timer and reward, and the thanks at the end. Icons and portraits are looked up in the
 * configuration. The first two orbs share one rule for the bubble's look, so a special job keeps
 * its look once a hero has taken it.
 */
#include "game/people/orbs/HeroOrbs.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Heroes.h"
#include "game/farm/orbs/RewardIcons.h"
#include "game/interface/controls/Sprites.h"
#include "game/player/ItemPileState.h"

namespace game {
namespace {

/// A job that only certain heroes can do stands out.
std::string_view BubbleOfJob(bool isSpecial) {
    return isSpecial ? "bubble-ready" : "bubble-waiting";
}

}  // namespace

COMPONENT(UIOrbNewTask)
COMPONENT(UIOrbTaskTimer)
COMPONENT(UIOrbTaskComplete)
COMPONENT(UIOrbHeroLevelUp)

void UIOrbNewTask::SetTaskIcon(cfg::Specialization specialization) {
    // The first entry with this specialization sets both the icon and the bubble, and the search
    // ends there.
    for (const cfg::HeroSpecialization& kind : DB::instance->GameData.GetHeroSpecializations()) {
        if (kind.Specialization == specialization) {
            _icon->SetPicture(GetIconPath(kind));
            return ShowSprite(_background, BubbleOfJob(kind.IsSpecial));
        }
    }
}

void UIOrbTaskTimer::SetContent(std::string_view heroId, const TimerState* timer, Callback<> handleSpeedup,
                                bool isSpecial) {
    IsSpecial = isSpecial;
    const cfg::Hero* hero = DB::instance->GameData.FindHero(heroId);
    _portraitImage->SetPicture(hero ? GetIconPath(*hero) : "");
    ShowSprite(_bubbleBackgroundImage, BubbleOfJob(isSpecial));
    UIOrbSpeedupTimer::SetContent(timer, std::move(handleSpeedup));
}

// Only the kinds of item are shown; the amounts in the piles are not passed on. Each of the icon
// groups gets the whole list.
void UIOrbTaskTimer::SetReward(const std::vector<ItemPileState>& items) {
    std::vector<const cfg::Item*> kinds;
    for (const ItemPileState& pile : items)
        kinds.push_back(pile.Item());
    for (RewardIcons* icons : _rewardImages)
        icons->Show(kinds);
}

// The times are seconds from this call. The bubble grows from 0.5 to 0.8, stays, shrinks from 4 to
// 4.3, and the node is destroyed at 5, so the shrinking is over by then.
void UIOrbTaskComplete::SetContent(std::string_view endMessage) {
    constexpr float Appears = 0.5f, Disappears = 4, Ends = 5, MotionSeconds = 0.3f;
    if (endMessage.empty())
        return;
    _endDescription->SetTerm(endMessage);
    // Starts at scale zero, because the first tween grows it from there to 1.
    _endOrb->SetLocalScale(Vec3(0));
    TweenSequence(this)
        .InsertCall(Appears, [this] { _endOrb->SetActive(true); })
        .Insert(Appears, TweenScale(this, _endOrb, 1.0f, MotionSeconds).With(Ease::OutBack))
        .Insert(Disappears, TweenScale(this, _endOrb, 0.0f, MotionSeconds).With(Ease::InBack));
    GetNode()->DestroyAfter(Ends);
}

}  // namespace game
