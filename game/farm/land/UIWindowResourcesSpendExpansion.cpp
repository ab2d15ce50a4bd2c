/*
 * Adapts the spending window to land: either the price and the buy button show, or a lock with its
 * reason. It changes parts that `SetContent` has filled before.
 */
#include "game/farm/land/UIWindowResourcesSpendExpansion.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "game/interface/controls/Sprites.h"
#include "game/scripting/RequirementStringBuilder.h"

namespace game {

COMPONENT(UIWindowResourcesSpendExpansion)

void UIWindowResourcesSpendExpansion::SetExpansionContent(bool locked, std::string_view requirements) {
    // A requirement closes the plot even if `locked` is false. Without one, a locked plot shows
    // the description already set.
    const bool isOpen = !locked && requirements.empty();
    SetShown(_yesButton, isOpen);
    _itemsParent->SetActive(isOpen);
    _lockObject->SetActive(!isOpen);
    SetShown(_description, locked && requirements.empty());
    SetShown(_lockCaption, !requirements.empty());
    if (requirements.empty())
        return;

    const auto [type, term, parameters] = RequirementStringBuilder::Build(requirements);
    _lockCaption->SetTerm(term, parameters);
    // A narrative requirement shows both texts, and its own description replaces the earlier one.
    if (type == RequirementStringBuilder::RequirementTypes::Narrative) {
        _description->SetTerm("Location_closed_narrative_description");
        SetShown(_description, true);
    }
}

void UIWindowResourcesSpendExpansion::SetBack(const std::string& picture) {
    _back->SetPicture(picture);
}

}  // namespace game
