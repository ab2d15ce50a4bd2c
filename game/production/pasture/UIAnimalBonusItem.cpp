/*
 * Fills one bonus entry with a picture and a title, whose term takes the parameters that are moved
 * in here.
 */
#include "game/production/pasture/UIAnimalBonusItem.h"

#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(UIAnimalBonusItem)

void UIAnimalBonusItem::SetContent(std::string_view icon, std::string_view title, std::vector<std::string> parameters) {
    _mainIcon->SetPicture(icon);
    _title->SetTerm(std::string(title), std::move(parameters));
}

}  // namespace game
