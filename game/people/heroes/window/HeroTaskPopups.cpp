#include "game/people/heroes/window/HeroTaskPopups.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/paint/Panel.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/Presentation.h"
#include "game/core/time/TimeUtils.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/items/RewardInfo.h"
#include "game/economy/items/UIItemTooltip.h"
#include "game/economy/items/UIResourceItem.h"
#include "game/interface/Fades.h"
#include "game/interface/ShowCopies.h"
#include "game/interface/controls/Sprites.h"
#include "game/people/heroes/IHeroTarget.h"

namespace game {

COMPONENT(UIHeroBubble)
COMPONENT(UIHeroTaskPopup)
COMPONENT(UIHeroHouseTaskPopup)

void UIHeroBubble::Toggle(bool show, bool instant) {
    const float seconds = DB::UiSettings().PopupOpenFadeTime, end = show ? 1 : 0;
    _fade.Finish();
    GetNode()->GetOrAdd<CanvasGroup>()->BlocksPointer = show;
    if (show)
        Show(true);
    _fade = TweenSequence(this)
                .Append(Fade(this, GetNode(), end, seconds))
                .Join(TweenScale(this, GetNode(), _grows ? end : 1, seconds))
                .OnComplete([this, show] { Show(show); });
    if (instant)
        _fade.Finish();
}

void UIHeroTaskPopup::SetTarget(const IHeroTarget& blocker) {
    const std::vector<ItemPileState> reward = blocker.Reward();
    for (UIResourceItem* cell : ShowCopies(*_rewardProto, *_rewardList, reward)) {
        cell->OnDragStart.RemoveAll(this);
        cell->OnDragStart.Add(this, [this](UIResourceItem* pressed) { _tooltip->Show(pressed); });
    }
    _rewardList->SetActive(!reward.empty());
}

void UIHeroTaskPopup::SetTime(float seconds) {
    _timeLeft->SetText(TimeUtils::GetTimeCaption(seconds));
}

void UIHeroHouseTaskPopup::Initialize() {
    UIHeroBubble::Initialize();
    _declineButton->OnClick.Add(this, [this] { OnCloseClick.Raise(); });
}

void UIHeroHouseTaskPopup::SetTarget(const IHeroTarget& target, const cfg::HeroSpecialization& specialization) {
    std::vector<ItemPileState> reward = target.Reward();
    std::erase_if(reward, [](const ItemPileState& pile) { return pile.Item() == &InventoryManager::Experience(); });
    RewardInfo::Fill(_rewardViews, reward, "");
    _request->SetTerm(target.Description());

    _bubbleBackgroundImage->SetLook(specialization.IsSpecial ? _bubbleSpecialBackgroundSprite
                                                             : _bubbleDefaultBackgroundSprite);
    SetShown(_specializationImage, specialization.IsSpecial);
    _specializationImage->SetPicture(GetIconPath(specialization));
}

}  // namespace game
