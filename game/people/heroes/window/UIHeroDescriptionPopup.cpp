/*
 * Remembers the hero of the card that asked for the popup, shows the description beside that
 * card's info button, and passes the same hero on when the find button is pressed.
 */
#include "game/people/heroes/window/UIHeroDescriptionPopup.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/documents/Heroes.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/people/heroes/window/UIHeroAccountingItem.h"

namespace game {

COMPONENT(UIHeroDescriptionPopup)

void UIHeroDescriptionPopup::Initialize() {
    UITooltipBase::Initialize();
    _findButton->OnClick.Add(this, [this] { OnFindClick.Raise(*_hero); });
}

void UIHeroDescriptionPopup::Show(const UIHeroAccountingItem& item) {
    // Set before the popup appears, because the find button's handler dereferences it.
    _hero = item.Data();
    _description->SetTerm(_hero->FullDescription);
    UITooltipBase::Show(item.InfoButton());
}

}  // namespace game
