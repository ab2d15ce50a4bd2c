#include "game/production/factory/UIWindowMix.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/production/factory/FarmMixQueueSlot.h"
#include "game/production/models/FarmFactory.h"
#include "game/production/recipes/ProductionRecipePanel.h"

namespace game {

COMPONENT(UIWindowMix)

void UIWindowMix::SetContent(FarmFactory& factory) {
    _device = &factory;
    _title->SetTerm(factory.Data().Name);
    _titleIcon->SetPicture(GetIconPath(factory.Data()));
    _queue->SetContent(factory);
    _recipePanel->SetContent(*this, factory);
}

void UIWindowMix::Close() {
    if (!_recipePanel->IsDragging())
        UIWindowBase::Close();
}

void UIWindowMix::HandleDeactivationStarted() {
    UIWindowBase::HandleDeactivationStarted();
    _recipePanel->ClearPopupInfo();
}

void UIWindowMix::HandleRecipeSlotClick(const cfg::Recipe& recipe, Node* from) {
    _queue->HandleRecipeDrop(recipe, from->Position());
}

}  // namespace game
