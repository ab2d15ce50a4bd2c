/*
 * Shows who works at one place of a field and lets a tap change it. Both click targets lead to
 * HandleSlotClicked, and UpdateView reads the worker from the field again each time.
 */
#include "game/production/spare/UIFieldWorkerSlot.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/core/EventAggregator.h"
#include "game/people/spare/UIDialogWorkerItem.h"
#include "game/people/spare/WorkersPanel.h"
#include "game/people/workers/BuildingObjectBase.h"
#include "game/people/workers/FarmWorker.h"
#include "game/production/field/UIWindowField.h"

namespace game {

COMPONENT(UIFieldWorkerSlot)

void UIFieldWorkerSlot::Initialize() {
    UIBase::Initialize();
    _assignArea->OnClick.Add(this, &UIFieldWorkerSlot::HandleSlotClicked);
    _assignButton->OnClick.Add(this, &UIFieldWorkerSlot::HandleSlotClicked);
    // Any worker's release redraws the slot, wherever he worked.
    EventAggregator::instance->OnWorkerReleased.Add(this, [this](FarmWorker*) { UpdateView(); });
}

void UIFieldWorkerSlot::SetContent(int index, UIWindowField& parent) {
    _index = index;
    _parent = &parent;
    UpdateView();
}

void UIFieldWorkerSlot::UpdateView() {
    // Without a parent or a field the place is drawn as empty, which also covers a release before
    // SetContent.
    const BuildingObjectBase* field = _parent ? _parent->GetTargetDevice() : nullptr;
    FarmWorker* worker = field ? field->GetWorker(_index) : nullptr;
    _worker->SetContent(worker, _index, {});
    _worker->Show(worker);
    _emptyShadow->SetActive(!worker);
    _nameField->SetActive(worker);
    if (worker)
        _name->SetTerm(worker->NameTerm());
}

void UIFieldWorkerSlot::HandleSlotClicked() {
    BuildingObjectBase* field = _parent ? _parent->GetTargetDevice() : nullptr;
    if (!field)
        return;
    // Read before FreeOrCall changes who is there. If the place was taken, the window closes; if
    // it was empty, the window stays open and the slot is redrawn.
    FarmWorker* worker = _worker->Worker();
    WorkersPanel::FreeOrCall(*field, worker, _index);
    if (worker)
        _parent->Close();
    UpdateView();
}

}  // namespace game
