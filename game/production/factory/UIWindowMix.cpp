#include "game/production/factory/UIWindowMix.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/production/factory/FarmMixQueueSlot.h"
#include "game/production/factory/FarmMixWorker.h"
#include "game/production/models/FarmFactory.h"
#include "game/production/recipes/ProductionRecipePanel.h"
#include "game/production/staff/UIWorkerPanel.h"

namespace game {

COMPONENT(UIWindowMix)

void UIWindowMix::SetContent(FarmFactory& factory) {
    _device = &factory;
    _title->SetTerm(factory.Data().Name);
    _titleIcon->SetPicture(GetIconPath(factory.Data()));
    _worker->SetContent(factory);
    _queue->SetContent(factory);
    _recipePanel->SetContent(*this, factory);
    if (IsShowing())
        HandleProductionOpened();
}

BuildingObjectBase* UIWindowMix::GetTargetDevice() const {
    return _device;
}

Node* UIWindowMix::FlyPortraitTarget() const {
    return _worker->Portrait();
}

void UIWindowMix::HandlePortraitLanded() {
    _worker->HandleWorkerChanged();
    _worker->WorkerPopIn();
}

/// One who is chosen from the panel is shown when the portrait has landed.
void UIWindowMix::HandleWorkerChanged(FarmWorker* /*worker*/, int /*slotId*/) {
    if (!WorkerPanelOpened())
        _worker->HandleWorkerChanged();
}

void UIWindowMix::Close() {
    if (!_recipePanel->IsDragging())
        UIWorkerListProduction::Close();
}

void UIWindowMix::HandleDeactivationStarted() {
    UIWorkerListProduction::HandleDeactivationStarted();
    _recipePanel->ClearPopupInfo();
}

void UIWindowMix::HandleRecipeSlotClick(const cfg::Recipe& recipe, Node* from) {
    _queue->HandleRecipeDrop(recipe, from->Position());
}

}  // namespace game
