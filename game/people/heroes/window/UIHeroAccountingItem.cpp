/*
 * Fills one card of the heroes' page from the configured hero and, for one who is on the farm,
 * from the live character. SetContent chooses between the two states: a locked card may tell what
 * the hero waits for, an open one goes through ShowLevel and ShowPrice. A press on the level
 * button hands over to the level-up window's shared routine, and success there only starts a clip.
 * The clip calls back to have the new state drawn, so the number changes in step with the motion.
 */
#include "game/people/heroes/window/UIHeroAccountingItem.h"

#include "engine/motion/clips/Animator.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/paint/Panel.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Heroes.h"
#include "game/economy/items/FarmMixInfoSlot.h"
#include "game/interface/ShowCopies.h"
#include "game/interface/controls/Sprites.h"
#include "game/interface/controls/bars/UIProgressBar.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/people/CharacterManager.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/people/heroes/window/UIHeroAccountingView.h"
#include "game/people/heroes/window/UIHeroListItem.h"
#include "game/people/heroes/window/UIWindowHeroLevelUp.h"
#include "game/scripting/RequirementStringBuilder.h"

namespace game {

COMPONENT(UIHeroAccountingItem)

void UIHeroAccountingItem::Initialize() {
    ScrollListItem::Initialize();
    _infoButton->OnClick.Add(this, [this] { _parent->HandleInfoClick(*this); });
    _levelButton->OnClick.Add(this, &UIHeroAccountingItem::HandleLevelUp);
}

FarmCharacter* UIHeroAccountingItem::Character() const {
    CharacterManager& characters = *CharacterManager::instance;
    // The character is looked up at each call and not kept, so the answer follows both a hero's
    // arrival and a change of the card's hero.
    return characters.HasHero(_hero->Id) ? characters.GetCharacter(ChibiId(*_hero)) : nullptr;
}

void UIHeroAccountingItem::SetContent(IScrollListItemData* data) {
    ScrollListItem::SetContent(data);
    const auto& entry = dynamic_cast<const HeroAccountingScrollData&>(*data);
    // `Data` is a reference, so this is the address of the configured hero and not of a field in
    // the entry. The pointer does not depend on the entry, which the page discards when it
    // rebuilds its list.
    _hero = &entry.Data;
    _parent = &entry.Page;
    GetNode()->SetName("Hero " + _hero->Id);

    const bool isLocked = !Character();
    _cardBack->SetLook(isLocked ? "card-locked" : "card");
    _greyWhenLocked->GetOrAdd<CanvasGroup>()->Greyscale = isLocked ? 1 : 0;
    _heroIcon->SetPicture(GetHeroCardPortraitPath(*_hero, isLocked));
    _nameText->SetTerm(_hero->Name);
    ShowSpecializationOf(*_hero, *_specIcon);
    SetShown(_specCaption, !_hero->Sepcialization.empty());
    if (!_hero->Sepcialization.empty())
        _specCaption->SetTerm(_hero->Sepcialization.front()->SpecializationName);

    SetShown(_infoButton, !isLocked);
    _levelingInfo->SetActive(!isLocked);
    _lockedInfo->SetActive(isLocked);
    if (isLocked)
        SetContentLocked();
    else
        ShowLevel(0);
}

void UIHeroAccountingItem::SetContentLocked() {
    // A premium hero gets no caption, so no requirement text is built for one.
    SetShown(_lockedCaption, !_hero->IsPremium);
    if (_hero->IsPremium)
        return;
    const auto requirement = RequirementStringBuilder::Build(_hero->Requirement);
    _lockedCaption->SetTerm(requirement.Locale, requirement.Parameters);
}

void UIHeroAccountingItem::ShowLevel(float barSeconds) {
    // Needs a hero who is on the farm. Both callers make sure of that before they come here.
    const FarmCharacter& character = *Character();
    const bool isReady = character.IsReadyToLevelUp();
    _levelCaption->SetText(std::to_string(character.HeroLevel()));
    _levelBar->SetProgress(character.LevelProgress(), 1, {.IgnoreCaption = true, .Time = barSeconds});
    SetShown(_levelButton, isReady);
    _levelingBubble->SetActive(isReady);
    _flash->SetActive(isReady);
    _availableCaption->SetActive(!isReady);
    ShowPrice();
}

void UIHeroAccountingItem::ShowPrice() {
    const FarmCharacter& character = *Character();
    std::vector<ItemPileState> price;
    // At the top level no next price is asked for. The empty list still goes to ShowCopies, so the
    // slots are brought up to date in that case too.
    if (!character.IsAtTopLevel())
        price = ItemPileState::Create(character.GetHeroNextLevelRequirement());
    ShowCopies(*_priceProto, *_priceProto->GetNode()->Parent(), price);
}

void UIHeroAccountingItem::HandleLevelUp() {
    // When this callback runs the hero has already risen, but the card keeps the old number until
    // the clip reaches Timeline_OnLevelBump.
    if (FarmCharacter* character = Character())
        UIWindowHeroLevelUp::LevelHeroOrOffer(*character, {this, [this] { _levelAnimator->SetTrigger("Level"); }});
}

void UIHeroAccountingItem::Timeline_OnLevelBump() {
    constexpr float EmptyingSeconds = 0.5f;
    // The list may have given the card to another hero since the clip began.
    if (Character())
        ShowLevel(EmptyingSeconds);
}

}  // namespace game
