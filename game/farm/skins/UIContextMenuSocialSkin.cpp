/*
 * Lets the player pick a skin for a communal building from a row of cards, each with a character
 * that reacts to being selected. A card raises SkinClick or SkinApplied with itself as the
 * argument, and the menu passes the card's choice on to the two callbacks given to SetContent. The
 * menu keeps at most one card selected and leaves the building itself to those callbacks.
 */
#include "game/farm/skins/UIContextMenuSocialSkin.h"

#include "engine/motion/clips/Animator.h"
#include "engine/motion/clips/ClipPlayer.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/documents/Buildings.h"
#include "game/interface/controls/Sprites.h"

namespace game {

COMPONENT(UISocialSkinChoice)
COMPONENT(UIContextMenuSocialSkin)

void UISocialSkinChoice::Initialize() {
    UIButton::Initialize();
    OnClick.Add(this, [this] { SkinClick.Raise(this); });
    _applyButton->OnClick.Add(this, [this] { SkinApplied.Raise(this); });
}

// The card keeps a pointer to the choice, not a copy, so the caller's list has to outlive the
// card's use of it.
void UISocialSkinChoice::SetContent(const cfg::CommunalChoice& skinChoice) {
    _choice = &skinChoice;
    _skinName->SetTerm(skinChoice.Skin->Name);
    _skinIcon->SetPicture(GetIconPath(*skinChoice.Skin));
    // The exchange returns the former name, so the character is rebuilt only when it differs. A
    // card that gets the same character again keeps its node.
    if (std::exchange(_cachedCharacter, skinChoice.Character) != skinChoice.Character) {
        _characterSlideTarget->DestroyChildren();
        _character = Instantiate("prefabs/Characters/" + skinChoice.Character, _characterSlideTarget);
    }
    // Comes last because it reads _choice and plays the deselected emotion on the character made
    // just above.
    ToggleSelected(false);
}

void UISocialSkinChoice::ToggleSelected(bool isSelected) {
    _selectionAnimator->SetBool("Selected", isSelected);
    // The emotion is skipped when there is no character or it has no ClipPlayer; the card's own
    // animation runs regardless.
    if (auto* emotions = _character ? _character->Get<ClipPlayer>() : nullptr) {
        emotions->Play(isSelected ? _choice->SelectedEmotion : _choice->DeselectedEmotion);
        emotions->SetLooping(true);
    }
}

void UISocialSkinChoice::SetSlideOut() {
    _characterSlideAnimator->SetTrigger("SlideOut");
}

void UIContextMenuSocialSkin::Initialize() {
    UIContextMenuBase::Initialize();
    IsIgnoreMissClick = IsIgnoreDefaultBackground = true;
    CanBeClosed = false;
    ComesUnasked = true;
    for (UISocialSkinChoice* card : _skinChoices) {
        card->SkinClick.Add(this, &UIContextMenuSocialSkin::HandleSkinSelected);
        card->SkinApplied.Add(this, &UIContextMenuSocialSkin::HandleSkinConfirmed);
    }
}

void UIContextMenuSocialSkin::SetContent(const std::vector<cfg::CommunalChoice>& choices, ChoiceAction onSkinSwitch,
                                         ChoiceAction onSkinApply) {
    _onSkinSwitched = std::move(onSkinSwitch);
    _onSkinApplied = std::move(onSkinApply);
    // Without this, a menu filled again with its first card still selected would return early from
    // HandleSkinSelected and never report the new choice.
    _lastSelected = nullptr;
    for (size_t index = 0; index < _skinChoices.size(); ++index) {
        // With three cards and two choices the third card is hidden; a fourth choice would have no
        // card and be left out.
        SetShown(_skinChoices[index], index < choices.size());
        if (index < choices.size())
            _skinChoices[index]->SetContent(choices[index]);
    }
    if (!choices.empty())
        NextFrameCall(this, [this] { HandleSkinSelected(_skinChoices.front()); });
}

void UIContextMenuSocialSkin::HandleSkinSelected(UISocialSkinChoice* card) {
    // A second tap on the selected card must not call the switch callback again.
    if (card == _lastSelected)
        return;
    if (_lastSelected)
        _lastSelected->ToggleSelected(false);
    _lastSelected = card;
    card->ToggleSelected(true);
    _onSkinSwitched(card->Choice());
}

void UIContextMenuSocialSkin::HandleDeactivationStarted() {
    UIContextMenuBase::HandleDeactivationStarted();
    for (UISocialSkinChoice* card : _skinChoices)
        card->SetSlideOut();
}

}  // namespace game
