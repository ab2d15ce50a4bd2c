/*
 * Fills a recipe's card and answers taps on its button. The card keeps no locked flag of its own:
 * it asks the icon, whose answer picks the visible nodes in SetContent and the panel's handler at
 * each tap.
 */
#include "game/production/recipes/FarmMixRecipeSlot.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/documents/Production.h"
#include "game/interface/controls/UIMultiIcon.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/production/recipes/ProductionRecipePanel.h"
#include "game/production/recipes/RecipeFacts.h"

namespace game {

COMPONENT(FarmMixRecipeSlot)

void FarmMixRecipeSlot::Initialize() {
    UIBase::Initialize();
    _button->OnClick.Add(this, &FarmMixRecipeSlot::HandleClick);
}

void FarmMixRecipeSlot::SetContent(const cfg::Recipe& recipe, ProductionRecipePanel& parent, float workerTimeMod) {
    GetNode()->SetName(recipe.Id);
    _parent = &parent;
    // The icon must take the recipe first, because IsRecipeAvailable below reads the recipe stored
    // in the icon.
    _icon->SetContent(recipe, parent);
    for (Node* node : _normalState)
        node->SetActive(_icon->IsRecipeAvailable());
    for (Node* node : _lockedState)
        node->SetActive(!_icon->IsRecipeAvailable());
    _facts->SetContent(recipe, workerTimeMod);
    _unlockLevel->SetParameters({std::to_string(recipe.RequiredLevelToUnlock)});
}

void FarmMixRecipeSlot::HandleClick() {
    if (_icon->IsRecipeAvailable())
        _parent->HandleUnlockedRecipeClick(*_icon);
    else
        _parent->HandleLockedRecipeClick(*_icon);
}

}  // namespace game
