#include "game/production/factory/UIWindowMix.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/farm/BuildingsManager.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/interface/Fades.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/production/ProductionManager.h"
#include "game/production/factory/FarmMixQueueSlot.h"
#include "game/production/factory/FarmMixWorker.h"
#include "game/production/models/FarmFactory.h"
#include "game/production/recipes/ProductionRecipePanel.h"
#include "game/production/staff/UIWorkerPanel.h"

namespace game {

COMPONENT(UIWindowMix)

void UIWindowMix::Initialize() {
    UIWorkerListProduction::Initialize();
    _leftArrow->OnClick.Add(this, [this] { SwitchDevice(ProductionManager::instance->GetPrevDevice(_device)); });
    _rightArrow->OnClick.Add(this, [this] { SwitchDevice(ProductionManager::instance->GetNextDevice(_device)); });
}

/// The farm behind the window moves along, so that the player comes out at the factory that he left.
void UIWindowMix::SwitchDevice(FarmFactory* device) {
    if (!device || _recipePanel->IsDragging())
        return;
    BuildingsManager::LookAtBuilding(device->View());
    SetContent(*device);
}

void UIWindowMix::SetContent(FarmFactory& factory) {
    _device = &factory;
    _title->SetTerm(factory.Data().Name);
    _titleIcon->SetPicture(GetIconPath(factory.Data()));
    const std::string& wall = factory.Data().Background;
    _background->SetPicture(wall.empty() ? "" : "Sprites/Factory/" + wall);
    _worker->SetContent(factory);
    _queue->SetContent(factory);
    _recipePanel->SetContent(*this, factory);
    const bool hasOthers = ProductionManager::instance->ProductionDevices().size() > 1;
    _leftArrow->Show(hasOthers);
    _rightArrow->Show(hasOthers);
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
    Blackout(false);
}

void UIWindowMix::Blackout(bool state) {
    constexpr float Seconds = 0.5f;
    _blackout.Finish();
    if (state == _blackoutImage->IsActive())
        return;
    SetOpacity(_blackoutImage, state ? 0 : 1);
    _blackoutImage->SetActive(true);
    _blackout = Fade(this, _blackoutImage, state ? 1 : 0, Seconds).OnComplete([this, state] {
        _blackoutImage->SetActive(state);
    });
}

void UIWindowMix::HandleRecipeSlotClick(const cfg::Recipe& recipe, Node* from) {
    _queue->HandleRecipeDrop(recipe, from->Position());
}

}  // namespace game
