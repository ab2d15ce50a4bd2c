#pragma once

#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/overlays/UIContextMenuBase.h"

namespace cfg {
struct CommunalChoice;
}

namespace engine {
class Animator;
}

namespace game {

/// One look for a communal building, with the character who speaks for it.
class UISocialSkinChoice : public UIButton {
public:
    Event<UISocialSkinChoice*> SkinClick, SkinApplied;

    void SetContent(const cfg::CommunalChoice& skinChoice);
    const cfg::CommunalChoice& Choice() const { return *_choice; }
    void ToggleSelected(bool isSelected);
    void SetSlideOut();

private:
    void Initialize() override;

    Ref<Animator> _selectionAnimator, _characterSlideAnimator;
    Ref<Node> _characterSlideTarget;
    Ref<UIButton> _applyButton;
    Ref<Image> _skinIcon;
    Ref<Text> _skinName;

    const cfg::CommunalChoice* _choice = nullptr;
    std::string _cachedCharacter;
    Ref<Node> _character;

    BOOST_DESCRIBE_CLASS(UISocialSkinChoice, (UIButton), (), (),
                         (_selectionAnimator, _characterSlideAnimator, _characterSlideTarget, _applyButton, _skinIcon,
                          _skinName))
};

/// The player chooses the look of a finished communal building. It stays until its opener closes it.
class UIContextMenuSocialSkin : public UIContextMenuBase {
public:
    using ChoiceAction = Callback<const cfg::CommunalChoice&>;

    /// Shows as many choices as the template has cards, and selects the first in the next frame.
    void SetContent(const std::vector<cfg::CommunalChoice>& choices, ChoiceAction onSkinSwitch,
                    ChoiceAction onSkinApply);

    void HandleDeactivationStarted() override;

private:
    void Initialize() override;
    void HandleSkinSelected(UISocialSkinChoice* card);
    void HandleSkinConfirmed(UISocialSkinChoice* card) { _onSkinApplied(card->Choice()); }

    std::vector<Ref<UISocialSkinChoice>> _skinChoices;
    Ref<UISocialSkinChoice> _lastSelected;
    ChoiceAction _onSkinSwitched, _onSkinApplied;

    BOOST_DESCRIBE_CLASS(UIContextMenuSocialSkin, (UIContextMenuBase), (), (), (_skinChoices))
};

}  // namespace game
