/*
 * Shows a hero's next level with its price and carries out the rise. LevelHeroOrOffer is static
 * and does the work for this window and for the cards on the heroes' page alike; the caller's
 * callback says what follows success. Here it closes the window with a mark, by which
 * HandleDeactivationStarted tells a rise from a purchase given up.
 */
#include "game/people/heroes/window/UIWindowHeroLevelUp.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/documents/Heroes.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/items/FarmMixInfoSlot.h"
#include "game/economy/spending/MissingItems.h"
#include "game/interface/Fades.h"
#include "game/interface/ShowCopies.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/people/CharacterManager.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/people/heroes/window/UIHeroListItem.h"

namespace game {

COMPONENT(UIWindowHeroLevelUp)

void UIWindowHeroLevelUp::Initialize() {
    UIWindowBase::Initialize();
    _upgradeButton->OnClick.Add(this, &UIWindowHeroLevelUp::UpgradeButtonClick);
}

void UIWindowHeroLevelUp::SetContent(FarmCharacter& farmCharacter) {
    // The picture fades in only when the hero changes. Texts and price are refreshed at each call,
    // because the same hero may have another level by now.
    if (std::exchange(_character, &farmCharacter) != &farmCharacter)
        UpdateView();
    UpdateTexts();
    ShowCopies(*_requestItemProto, *_requestItemsParent,
               ItemPileState::Create(farmCharacter.GetHeroNextLevelRequirement()));
}

void UIWindowHeroLevelUp::UpdateView() {
    constexpr float FadeSeconds = 0.2f;
    const cfg::Hero& hero = *_character->HeroData;
    ShowSpecializationOf(hero, *_specializationIcon);
    _heroImage->SetPicture(hero.LevelUpImage);
    // A fade left from the previous hero has to end before the opacity is set to 0, or it would
    // work against the new one.
    FinishTweens(_heroImage);
    SetOpacity(_heroImage->GetNode(), 0);
    Fade(_heroImage, _heroImage->GetNode(), 1, FadeSeconds);
}

void UIWindowHeroLevelUp::UpdateTexts() {
    _prevLevelCaption->SetText(std::to_string(_character->HeroLevel()));
    _levelCaption->SetText(std::to_string(_character->HeroLevel() + 1));
    _characterNameText->SetTerm(_character->HeroData->Name);
    _bubbleText->SetTerm(_character->HeroData->LevelUpPhrase);
}

void UIWindowHeroLevelUp::UpgradeButtonClick() {
    if (_character)
        LevelHeroOrOffer(*_character, {WhileOpen(), [this] { CloseOnUpgrade(); }});
}

void UIWindowHeroLevelUp::LevelHeroOrOffer(FarmCharacter& hero, Callback<> onRisen) {
    const HeroLevelResult result = CharacterManager::instance->TryLevelHero(hero);
    if (result == HeroLevelResult::Risen)
        return onRisen();
    // Any other refusal ends here without an offer and without calling `onRisen`.
    if (result != HeroLevelResult::MissingItems)
        return;
    const std::vector<cfg::ItemPile>& price = hero.GetHeroNextLevelRequirement();
    const bool takesTokens =
        std::ranges::any_of(price, [](const cfg::ItemPile& pile) { return InventoryManager::IsFairToken(*pile.Item); });
    // One token anywhere in the price makes the whole offer a token offer. The retry runs this
    // method from the start, so the price is checked again and a remaining shortage leads to
    // another offer.
    OfferMissing(price, {.Type = takesTokens ? ResourceType::FairToken : ResourceType::ProductionResources,
                         .From = PrevWindow::UpgradeHero,
                         .Retry = {&hero, [&hero, onRisen] { LevelHeroOrOffer(hero, onRisen); }}});
}

void UIWindowHeroLevelUp::CloseOnUpgrade() {
    // Has to be set before Close, as the closing handler reads it.
    _autoClose = true;
    Close();
}

void UIWindowHeroLevelUp::HandleDeactivationStarted() {
    const bool hasRisen = std::exchange(_autoClose, false);
    // The mark is tested first: after a rise the requirement is that of the following level, and
    // lacking those goods would wrongly count as giving up. The exchange clears the mark, so the
    // next closing is judged on its own.
    if (!hasRisen && _character && !InventoryManager::instance->CanTake(_character->GetHeroNextLevelRequirement()))
        EventAggregator::instance->HandlePurchaseGivenUp(PrevWindow::UpgradeHero);
    UIWindowBase::HandleDeactivationStarted();
}

}  // namespace game
