/*
 * Fills the recipe popup and lets it spring open. Both styles show the same name and facts; only
 * the start button depends on the style.
 */
#include "game/production/recipes/ProductionInfoPopup.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/documents/Production.h"
#include "game/interface/controls/Sprites.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/production/recipes/RecipeFacts.h"

namespace game {

COMPONENT(ProductionInfoPopup)

void ProductionInfoPopup::SetContent(const cfg::Recipe& recipe, Styles style, float workerTimeMod) {
    _data = &recipe;
    _style = style;
    SetVisibility(true);
    _itemCaption->SetTerm(recipe.Result->Name);
    _facts->SetContent(recipe, workerTimeMod);
    SetShown(_startRecipe, style == Styles::Full);

    Node* body = _bubble->GetNode();
    // A popup refilled while still growing would have two tweens on one scale, so the old one
    // stops before the new one starts from 0.7.
    StopTweens(body);
    body->SetLocalScale(Vec3(0.7f));
    TweenScale(this, body, 1, 0.18f).With(Ease::OutBack);
}

}  // namespace game
