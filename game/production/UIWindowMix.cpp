/*
 * Fills the factory window from one `FactoryContent`: the title and icon come from its `Factory`,
 * the recipe row gets only its `Recipes`, and the queue takes the whole content.
 */
#include "game/production/UIWindowMix.h"

#include "engine/scene/ComponentClass.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/production/FarmMixQueueSlot.h"
#include "game/production/ProductionRecipePanel.h"

namespace game {

COMPONENT(UIWindowMix)

void UIWindowMix::SetContent(const FactoryContent& factory) {
    _title->SetTerm(factory.Factory->Name);
    _titleIcon->SetPicture(GetIconPath(*factory.Factory));
    _queue->SetContent(factory);
    _recipePanel->SetContent(factory.Recipes);
}

}  // namespace game
