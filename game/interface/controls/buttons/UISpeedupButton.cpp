#include "game/interface/controls/buttons/UISpeedupButton.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/core/texts/GroupDigits.h"
#include "game/interface/controls/Sprites.h"

namespace game {

COMPONENT(UISpeedupButton)

void UISpeedupButton::SetPrice(int price) {
    const bool isFree = price < 1;
    _priceText->SetText(isFree ? "" : GroupDigits(price));
    SetShown(_priceText, !isFree);
    SetShown(_currencyImage, !isFree);
    SetShown(_freeText, isFree);
    if (Text* action = Caption(); !action->GetText().empty()) {
        // "Speed up Free" would read as two things: the action says itself that it is free.
        _freeText->SetTerm("Button_free_speedup");
        SetShown(action, !isFree);
    }
}

void UISpeedupButton::SetCurrencyIcon(std::string_view icon) {
    _currencyImage->SetPicture(icon);
}

}  // namespace game
