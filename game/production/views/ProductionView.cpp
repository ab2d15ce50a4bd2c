#include "game/production/views/ProductionView.h"

#include "engine/draw/visuals/Visual.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/interface/UIManager.h"
#include "game/interface/orbs/ResourceOrbs.h"
#include "game/people/orbs/WorkerOrbs.h"
#include "game/people/workers/FarmWorker.h"
#include "game/people/workers/FarmWorkerView.h"
#include "game/production/ProductionObjectBase.h"
#include "game/production/units/UIOrbWorkerPanel.h"
#include "game/production/views/UIOrbGroupProduction.h"

namespace game {

COMPONENT(ProductionView)

void ProductionView::Initialize(SceneObjectBase& sceneObject, bool initialCreation) {
    BuildingView::Initialize(sceneObject, initialCreation);
    _orbAnchor = CreateOrbAnchor(fmt::format("production_orb_anchor_{} ", sceneObject.Data().Id));
    if (UIManager::instance->HaveComponentsFound())
        CreateOrb();
    else
        EventAggregator::instance->OnUIComponentsFound.AddOnce(this, &ProductionView::CreateOrb);
}

void ProductionView::CreateOrb() {
    if (!HasModel() || !UIManager::instance->OrbsRoot)
        return;
    OrbGroup = UIManager::instance->CreateOrb<UIOrbGroupProduction>(_orbAnchor);
    if (OrbGroup)
        OrbGroup->SetContent(Building());
}

void ProductionView::PostInitialize() {
    BuildingView::PostInitialize();
    SendWorkers();
}

void ProductionView::Destroyed() {
    BuildingView::Destroyed();
    if (OrbGroup)
        OrbGroup->GetNode()->Destroy();
    if (_needSkillOrb)
        _needSkillOrb->GetNode()->Destroy();
    if (_workerPanelOrb)
        _workerPanelOrb->GetNode()->Destroy();
}

void ProductionView::UpdateWorkerOrb(bool isShown) {
    if (isShown && !_workerPanelOrb &&
        (_workerPanelOrb = UIManager::instance->CreateOrb<UIOrbWorkerPanel>(OffsetTransform())))
        _workerPanelOrb->SetContent(Building());
    if (_workerPanelOrb)
        _workerPanelOrb->SetVisibility(isShown);
}

void ProductionView::UpdateInteractOrb(bool isShown) {
    if (_interactOrb)
        _interactOrb->SetVisibility(false);
    const FarmWorker* worker = isShown ? GetWorker() : nullptr;
    const auto* figure = worker ? dynamic_cast<FarmWorkerView*>(&worker->View()) : nullptr;
    _interactOrb = figure ? figure->InteractOrb.Get() : nullptr;
    if (_interactOrb)
        _interactOrb->SetVisibility(true);
}

Node* ProductionView::OrbTransform() const {
    return OrbGroup ? OrbGroup->GetNode() : nullptr;
}

void ProductionView::FlashNeedSkillOrb(const cfg::WorkerSkill& skillData) {
    constexpr float ShownSeconds = 5;
    if (!_needSkillOrb)
        _needSkillOrb = UIManager::instance->CreateOrb<UIOrbIcon>(OffsetTransform());
    if (!_needSkillOrb)
        return;
    _needSkillFlash.Finish();
    // Beside the arrow that may stand over the building.
    _needSkillOrb->SetOffsets({130, 0}, {0, 1.5f, 0});
    _needSkillOrb->SetContent(GetIconPath(skillData));
    _needSkillOrb->SetVisibility(true);
    _needSkillFlash = TweenSequence(_needSkillOrb)
                          .Insert(0.5f, ShakeScale(_needSkillOrb, _needSkillOrb->GetNode(), Vec3(0.2f), 1))
                          .InsertCall(ShownSeconds, [orb = _needSkillOrb] { orb->SetVisibility(false); });
}

ProductionObjectBase& ProductionView::Building() const {
    return dynamic_cast<ProductionObjectBase&>(Model());
}

FarmWorker* ProductionView::GetWorker() const {
    return HasModel() ? Building().GetWorker() : nullptr;
}

void ProductionView::HandleEditStateChange() {
    // Else the building, which shows in front while it is carried, would hide those who stand in it.
    if (!HasModel())
        return;
    for (const FarmWorker* worker : Building().GetWorkers()) {
        if (const Node* figure = worker ? worker->View().GetTransform() : nullptr)
            Visual::SetInFront(*figure, CurrentState() == EditObjectState::Flying);
    }
}

void ProductionView::SendWorkers() {
    for (FarmWorker* worker : Building().GetWorkers()) {
        if (worker)
            worker->HandleViewLoaded();
    }
}

}  // namespace game
