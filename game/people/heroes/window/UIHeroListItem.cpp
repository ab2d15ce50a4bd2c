/*
 * Draws one hero's card in the heroes' menu and reports presses to that menu, which decides what
 * they mean. SetContent brings a card back to a neutral state, after which the menu can set
 * availability, cost, time and selection separately. The time shown depends on the menu's current
 * job as well as on the hero, so UpdateTime has to be called again when either changes. Sending
 * the hero off blocks the button until the card is filled anew.
 */
#include "game/people/heroes/window/UIHeroListItem.h"

#include "engine/motion/clips/Animator.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Heroes.h"
#include "game/core/texts/GroupDigits.h"
#include "game/core/time/TimeUtils.h"
#include "game/economy/InventoryManager.h"
#include "game/interface/Fades.h"
#include "game/interface/controls/Sprites.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/people/CharacterManager.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/people/heroes/IHeroTarget.h"
#include "game/people/heroes/window/UIContextMenuHeroes.h"

namespace game {

COMPONENT(UIHeroListItem)

void ShowSpecializationOf(const cfg::Hero& hero, Image& icon) {
    SetShown(&icon, !hero.Sepcialization.empty());
    if (!hero.Sepcialization.empty())
        icon.SetPicture(GetIconPath(*hero.Sepcialization.front()));
}

void UIHeroListItem::Initialize() {
    UIComponentBase::Initialize();
    _beginButton->OnClick.Add(this, &UIHeroListItem::HandleBeginTask);
    OnClick.Add(this, [this] { _parent->HandleItemClick(*this); });
}

void UIHeroListItem::SetContent(UIContextMenuHeroes& parent, const cfg::Hero& hero) {
    _parent = &parent;
    _characterId = ChibiId(hero);
    // Cleared before ToggleSelected below, which reads ShowTimeOnName to choose between the name
    // and the timer.
    _blocked = ShowTimeOnName = false;
    GetNode()->SetName("Hero " + hero.Id);
    _heroName->SetTerm(hero.Name);
    _heroPortrait->SetPicture(GetHeroListIconPath(hero));
    _levelText->SetText(std::to_string(CharacterManager::instance->GetCharacter(_characterId)->HeroLevel()));
    ShowSpecializationOf(hero, *_specializationIcon);
    _glowAnimation->SetActive(false);
    ToggleSelected(false);
    // Jumps straight to the resting state, so a card that was selected before does not play its
    // way down.
    _selectionAnimator->Play("rest");
    // Undoes any shift that the showing of a new hero has left on the body.
    RectFrame::Of(Body()).SetAnchoredPosition(Vec2(0));
}

void UIHeroListItem::SetAvailable(bool specializationFits, bool queueAvailable) {
    _isSpecializationFits = specializationFits;
    _isQueueAvailable = queueAvailable;
    // This only changes the look. The reasons are kept apart in the two flags, so that a caller
    // can tell which one applies.
    _disabledBackground->SetActive(!specializationFits || !queueAvailable);
}

void UIHeroListItem::ToggleSelected(bool isSelected) {
    constexpr float FadeSeconds = 0.5f;
    _isSelected = isSelected;
    _selectionAnimator->SetBool("Selected", isSelected);
    SetShown(_beginButton, isSelected);

    const bool showsTime = isSelected && ShowTimeOnName;
    SetShown(_heroName, !showsTime);
    // The earlier fade is ended before the new state is set, since its completion also switches
    // the timer on or off and could otherwise overrule this call later. On deselection a timer
    // that is still active stays so until it has faded out.
    _timerFade.Finish();
    _taskTimer->SetActive(showsTime || (ShowTimeOnName && _taskTimer->IsActive()));
    SetOpacity(_taskTimer, showsTime ? 0 : 1);
    _timerFade = Fade(this, _taskTimer, showsTime ? 1 : 0, FadeSeconds).OnComplete([this, showsTime] {
        _taskTimer->SetActive(showsTime);
    });
}

void UIHeroListItem::UpdateCost(const std::vector<ItemPileState>& cost) {
    const cfg::Item* item = cost.empty() ? nullptr : cost.front().Item();
    _freeBeginCaption->SetActive(!item);
    SetShown(_payBeginCaption, item);
    SetShown(_payBeginIcon, item);
    if (!item)
        return;
    const int held = InventoryManager::instance->Count(*item), needed = cost.front().Count;
    // A currency shows only the amount needed, other goods also what is held. With 3 held of 10
    // needed the caption is "3/10", in the style for a price that is too high; holding exactly 10
    // is enough.
    _payBeginCaption->SetText(IsCurrency(item) ? GroupDigits(needed) : GroupDigits(held) + "/" + GroupDigits(needed));
    _payBeginCaption->SetStyle(held < needed ? "price-too-high" : "button-green-small");
    _payBeginIcon->SetPicture(GetIconPath(*item));
}

void UIHeroListItem::UpdateTime(float time) {
    // A job of 600 seconds and a coefficient of 0.25 give 450 seconds. A coefficient of 0 leaves
    // the time as it is.
    _timerText->SetText(TimeUtils::GetTimeCaption(time * (1 - GetHeroTimeCoefficient())));
}

float UIHeroListItem::GetHeroTimeCoefficient() const {
    const IHeroTarget* job = _parent->CurrentTarget();
    if (!job || !CanWaitInQueue(job->GetJobType()))
        return 0;
    return CharacterManager::instance->GetCharacter(_characterId)->GetHeroSpeedUpCoefficient();
}

Node* UIHeroListItem::Body() const {
    return _selectionAnimator->GetNode();
}

void UIHeroListItem::HandleBeginTask() {
    // A failed attempt leaves the card unblocked, so the player can press again.
    if (!_blocked)
        _blocked = _parent->TryBegin(*this);
}

}  // namespace game
