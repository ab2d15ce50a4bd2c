#include "game/production/staff/UIWorkerListProduction.h"

#include "engine/input/Input.h"
#include "engine/ui/CanvasGroup.h"
#include "game/core/EventAggregator.h"
#include "game/economy/LevelManager.h"
#include "game/interface/Fades.h"
#include "game/interface/UIManager.h"
#include "game/people/workers/BuildingObjectBase.h"
#include "game/production/staff/UIWorkerPanel.h"
#include "game/tutorial/TutorialManager.h"

namespace game {

void UIWorkerListProduction::Initialize() {
    AdditionalBackgrounds.emplace_back(_workersPanel->GetNode());
    UIWindowBase::Initialize();
    EventAggregator::instance->OnWorkerAssignClick.Add(this, &UIWorkerListProduction::HandleAssignClick);
    _workersPanel->OnPanelClosedInner.Add(this, [this] { ToggleRecipePanel(true, true); });
    _panelCloseButton->OnClick.Add(this, &UIWorkerListProduction::TryClosePanel);
}

void UIWorkerListProduction::HandleProductionOpened() {
    _workerChanges.Remove();
    if (BuildingObjectBase* building = GetTargetDevice()) {
        _workerChanges = building->OnWorkerChanged.Add(this, &UIWorkerListProduction::HandleWorkerChanged);
        _workersPanel->SetContext(*building, 0, *this);
    }
    ToggleWorkerPanel(LacksRequiredWorker(), false, true);
}

void UIWorkerListProduction::HandleDeactivationStarted() {
    _workerChanges.Remove();
    UIWindowBase::HandleDeactivationStarted();
    ToggleWorkerPanel(false, true, true);
}

void UIWorkerListProduction::HandleAssignClick(BuildingObjectBase* forBuilding, int slotId) {
    if (!IsShowing() || !forBuilding || forBuilding != GetTargetDevice() || WorkerPanelOpened())
        return;
    _workersPanel->SetContext(*forBuilding, slotId, *this);
    ToggleWorkerPanel(true, true, false);
}

bool UIWorkerListProduction::LacksRequiredWorker() const {
    const BuildingObjectBase* building = GetTargetDevice();
    return _workerAssignRequired && building && !building->HasWorker();
}

bool UIWorkerListProduction::WorkerPanelOpened() const {
    return _workersPanel->IsOpened();
}

void UIWorkerListProduction::ToggleWorkerPanel(bool open, bool animate, bool forced) {
    if (!forced && (open == WorkerPanelOpened() || !_workersPanel->CanToggle()))
        return;
    _panelCloseButton->Show(open && !LacksRequiredWorker());
    _workersPanel->TogglePanel(open, animate, forced);
    ToggleRecipePanel(!open, animate);
    // Where the panel's cross was, a tap falls beside the field, and would close that.
    if (!open && !forced)
        UIManager::instance->ExpectNoSecondTap();
}

void UIWorkerListProduction::ToggleRecipePanel(bool open, bool animate) {
    if (!_recipeRow)
        return;
    _recipeFade.Stop();
    _recipeRow->GetOrAdd<CanvasGroup>()->BlocksPointer = open;
    if (animate)
        _recipeFade = Fade(this, _recipeRow, open ? 1 : 0, UIWorkerPanel::SlideSeconds);
    else
        SetOpacity(_recipeRow, open ? 1 : 0);
}

void UIWorkerListProduction::GiveWayToLevelUp(float deltaTime) {
    constexpr float EndOfWork = 1.2f;
    const bool isWanted = LevelManager::instance->LevelUpIsActive() && !TutorialManager::instance->IsTeaching();
    const bool isAtRest = !Input::IsHeld() && !WorkerPanelOpened() && UIManager::instance->GetTop() == this;
    _secondsAtRest = isWanted && isAtRest ? _secondsAtRest + deltaTime : 0;
    if (_secondsAtRest > EndOfWork)
        Close();
}

Event<>& UIWorkerListProduction::OnWorkerMovedIn() const {
    return _workersPanel->OnPanelClosedInner;
}

UIButton* UIWorkerListProduction::GetSuggestedButton() const {
    return _workersPanel->SuggestedButton();
}

UIContextMenuWorkersListItem* UIWorkerListProduction::GetFreeWorkerSlot() const {
    return _workersPanel->GetFreeWorkerSlot();
}

UIContextMenuWorkersListItem* UIWorkerListProduction::GetAndSelectFirstWorker() {
    return _workersPanel->GetFirstWorker();
}

UIContextMenuWorkersListItem* UIWorkerListProduction::GetSelectedWorkerSlot() const {
    return _workersPanel->SelectedWorkerCard();
}

Node* UIWorkerListProduction::GetWorkerPanelHitArea() const {
    return _workersPanel->HitArea();
}

void UIWorkerListProduction::SetScrollEnabled(bool isEnabled) {
    _workersPanel->SetScrollEnabled(isEnabled);
}

}  // namespace game
